import { GenericVmButton } from "@/foundation/ui/buttons/GenericVmButton";
import { ListNotice } from "@/foundation/ui/lists/ListNotice";
import type { Found } from "./pagedSearch";

interface SearchOutcomeProps {
  found: Found<unknown>;
  /** What stands in the box: once it is another text, the outcome says nothing about it. */
  text: string;
  onTryAgain: (text: string) => void;
}

/** Says that a search found nothing or did not work. */
export function SearchOutcome({ found, text, onTryAgain }: SearchOutcomeProps) {
  if (found.isSearching || found.text !== text) return null;
  if (found.hasFailed) {
    return (
      <ListNotice icon="cloud-offline-outline" text="The search did not work">
        <GenericVmButton
          title="Try again"
          buttonStyle="outlined"
          onPress={() => onTryAgain(text)}
        />
      </ListNotice>
    );
  }
  return found.rows.length ? null : <ListNotice icon="search" text="No Results Found" />;
}
