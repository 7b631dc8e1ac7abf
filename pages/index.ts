import './styles/theme.scss'
import { startStartPage } from '@/shell/start/start'

void startStartPage()
