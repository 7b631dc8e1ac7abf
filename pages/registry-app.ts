import './styles/theme.scss'
import { startRegistryApp } from '@/app/frame/start'
import { initAppsFlyer } from '@/shell/native/deepLinks'
import { acceptPushToken } from '@/shell/native/pushNotifications'
import { newerPageReady } from '@/shell/pageReady'
import { unlessSignedOut } from '@/shell/session/signOut'
import { checkSupportedVersion } from '@/shell/supportedVersion'
import { keepFocus } from '@/ui/keptFocus'
import { keepTranslationsCurrent } from '@/ui/translatedText'

keepFocus()
keepTranslationsCurrent()
void newerPageReady(checkSupportedVersion, initAppsFlyer, acceptPushToken)

unlessSignedOut(startRegistryApp)
