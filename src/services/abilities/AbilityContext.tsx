import { createContext, type ReactNode, use } from "react";
import type { AbilityQuestion, AbilitySet } from "./roleRules";

/** What the signed-in agent may do. The root of the app provides it. */
export const AbilityContext = createContext<AbilitySet | undefined>(undefined);

interface CanProps {
  action: AbilityQuestion[0];
  subject: AbilityQuestion[1];
  children: ReactNode;
}

/** Draws its children only for an agent who may do the action. */
export function Can({ action, subject, children }: CanProps) {
  return use(AbilityContext)?.can(action, subject) ? children : null;
}
