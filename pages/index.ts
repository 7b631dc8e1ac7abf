import './styles/theme.scss'
import { startStartPage } from '@/shell/start/start'
import { keepFocus } from '@/ui/keptFocus'
import { keepTranslationsCurrent } from '@/ui/translatedText'

keepFocus()
keepTranslationsCurrent()
void startStartPage()
