import { CircleAlert, CircleCheck, Info, TriangleAlert } from 'lucide-react'
import type { Level } from './NotificationActions'

const icons = { success: CircleCheck, error: CircleAlert, warning: TriangleAlert, info: Info }

export function LevelIcon({ level }: { level: Level }) {
  const Icon = icons[level]
  return <Icon className="icon" />
}
