import './styles/theme.scss'
import { initAppsFlyer } from '@/shell/native/deepLinks'
import { newerPageReady } from '@/shell/pageReady'
import { startSignupWizard } from '@/signup/wizard/start'
import { keepFocus } from '@/ui/keptFocus'
import { keepTranslationsCurrent } from '@/ui/translatedText'

keepFocus()
keepTranslationsCurrent()
void newerPageReady(initAppsFlyer)
startSignupWizard()
