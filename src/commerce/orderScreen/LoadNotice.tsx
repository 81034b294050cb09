import { LoadFailure } from "@/foundation/ui/widgets/parts";
import { ContentLoader } from "@/foundation/ui/widgets/placeholders";

interface LoadNoticeProps {
  isLoading: boolean;
  hasFailed?: boolean;
  rows?: number;
}

/** Stands where something is loaded, as long as it has not come. */
export function LoadNotice({ isLoading, hasFailed, rows = 2 }: LoadNoticeProps) {
  if (isLoading) return <ContentLoader rows={rows} />;
  return hasFailed ? <LoadFailure /> : null;
}
