import './styles/theme.scss'
import { startStartPage } from '@/shell/start/start'
import { keepFocus } from '@/ui/keptFocus'

keepFocus()
void startStartPage()
