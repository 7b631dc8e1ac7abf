import './styles/theme.scss'
import { startClassicPages } from '@/classic/frame/start'
import { initAppsFlyer } from '@/shell/native/deepLinks'
import { classicPageReady } from '@/shell/pageReady'
import { unlessSignedOut } from '@/shell/session/signOut'
import { keepFocus } from '@/ui/keptFocus'
import { keepTranslationsCurrent } from '@/ui/translatedText'

keepFocus()
keepTranslationsCurrent()
void classicPageReady(initAppsFlyer)
unlessSignedOut(startClassicPages)
