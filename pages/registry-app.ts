import './styles/theme.scss'
