import { Component, type ReactNode } from "react";

interface Props {
  children: ReactNode;
  /** Another one gives the children a new try; unlike a `key` it keeps sound ones mounted. */
  resetKey?: unknown;
}

interface State {
  hasError: boolean;
  resetKey?: unknown;
}

/** Leaves out the part of a screen that fails while it is drawn; the rest goes on. */
export class ErrorBoundary extends Component<Props, State> {
  override state: State = { hasError: false };

  static getDerivedStateFromProps({ resetKey }: Props, state: State) {
    return resetKey === state.resetKey ? null : { hasError: false, resetKey };
  }

  static getDerivedStateFromError() {
    return { hasError: true };
  }

  override render() {
    return this.state.hasError ? null : this.props.children;
  }
}
