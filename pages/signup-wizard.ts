import './styles/theme.scss'
import { initAppsFlyer } from '@/shell/native/deepLinks'
import { newerPageReady } from '@/shell/pageReady'
import { startSignupWizard } from '@/signup/wizard/start'
import { keepFocus } from '@/ui/keptFocus'

keepFocus()
void newerPageReady(initAppsFlyer)
startSignupWizard()
