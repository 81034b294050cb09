import { Component, type ReactNode } from "react";

interface Props {
  children: ReactNode;
}

/** Leaves out the part of a screen that fails while it is drawn; the rest goes on. */
export class ErrorBoundary extends Component<Props, { hasError: boolean }> {
  override state = { hasError: false };

  static getDerivedStateFromError() {
    return { hasError: true };
  }

  override render() {
    return this.state.hasError ? null : this.props.children;
  }
}
