import './styles/theme.scss'
import { initAppsFlyer } from '@/shell/native/deepLinks'
import { newerPageReady } from '@/shell/pageReady'
import { startSignupWizard } from '@/signup/wizard/start'

void newerPageReady(initAppsFlyer)
startSignupWizard()
