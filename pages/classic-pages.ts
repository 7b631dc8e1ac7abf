import './styles/theme.scss'
import { startClassicPages } from '@/classic/start'
import { initAppsFlyer } from '@/shell/native/deepLinks'
import { classicPageReady } from '@/shell/pageReady'

void classicPageReady(initAppsFlyer)
void startClassicPages()
