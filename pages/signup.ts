import './styles/theme.scss'
import { classicPageReady } from '@/shell/pageReady'
import { startSignup } from '@/signup/classic/start'

void classicPageReady().then(startSignup)
