import type { ReactNode } from "react";
import { GENERIC_ERROR_MESSAGE } from "./constants";
import { createObservable, type ReadonlyObservable } from "./observable";

export type ToastPlacement = "top" | "bottom";

export interface ToastOptions {
  /** Without one the toast is a plain dark box. */
  status?: "success" | "error";
  title?: string;
  description?: string;
  placement?: ToastPlacement;
  /** Milliseconds. */
  duration?: number;
  closable?: boolean;
  /** Points that stay free above it. */
  offset?: number;
  /** The caller's own content in place of the texts. */
  render?: () => ReactNode;
}

export interface Toast extends ToastOptions {
  id: number;
  placement: ToastPlacement;
  /** It is fading out and goes in a moment. */
  leaving: boolean;
}

export interface ToastRequest {
  description?: string;
  duration?: number;
  placement?: ToastPlacement;
}

export const TOAST_FADE_MS = 180;

const toasts = createObservable<readonly Toast[]>([]);
let lastId = 0;

export const shownToasts: ReadonlyObservable<readonly Toast[]> = toasts;

function saysTheSame(a: ToastOptions, b: ToastOptions): boolean {
  return (
    !a.render &&
    !b.render &&
    a.status === b.status &&
    a.title === b.title &&
    a.description === b.description
  );
}

/** Shows a toast above everything else on the screen and returns its id. Callable from anywhere. */
export function showToast(options: ToastOptions): number {
  const { placement = "top", duration = 3000 } = options;
  lastId += 1;
  const id = lastId;
  // Ten loads that fail together say it once.
  const others = toasts.get().filter((toast) => !saysTheSame(toast, options));
  toasts.set([...others, { ...options, placement, id, leaving: false }]);
  setTimeout(() => closeToast(id), duration);
  return id;
}

function closeWhere(closes: (toast: Toast) => boolean): void {
  const shown = toasts.get();
  if (!shown.some((toast) => closes(toast) && !toast.leaving)) return;
  const closed = new Set(shown.filter(closes).map((toast) => toast.id));
  toasts.set(shown.map((toast) => (closed.has(toast.id) ? { ...toast, leaving: true } : toast)));
  const remove = () => toasts.set(toasts.get().filter((toast) => !closed.has(toast.id)));
  setTimeout(remove, TOAST_FADE_MS);
}

export function closeToast(id: number): void {
  closeWhere((toast) => toast.id === id);
}

/** What is offered in a session can only be done in it. Words may still be read. */
export function closeOffers(): void {
  closeWhere(({ render }) => render !== undefined);
}

export function closeAllToasts(): void {
  closeWhere(() => true);
}

/** A short notice. */
export function renderToast(text?: string, duration = 2000): number {
  return showToast({ description: text || GENERIC_ERROR_MESSAGE, duration });
}

export function renderSuccessToast({
  description = "",
  duration = 3000,
  placement = "top",
}: ToastRequest): number {
  return showToast({ status: "success", description, duration, placement, closable: true });
}

export function renderErrorToast({
  description = GENERIC_ERROR_MESSAGE,
  duration = 3000,
}: Omit<ToastRequest, "placement"> = {}): number {
  return showToast({ status: "error", description, duration, closable: true });
}
