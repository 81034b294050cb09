import { isAnyOf } from "@reduxjs/toolkit";
import { switchTenant } from "../session/session";
import { login } from "../session/signIn";

/** Another agent or another workspace: what was chosen before means nothing there. */
export const beginsSession = isAnyOf(login.fulfilled, switchTenant.fulfilled);
