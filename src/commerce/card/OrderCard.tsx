/*
 * Puts together what an agent sees of one order: the card with its details, the sheet of the open
 * action and the sheet with further actions. The three draw from the one object that
 * useCompleteOrderDetails returns, so a press in one of them shows in the others through that
 * shared state. They are siblings, and each sheet opens and closes by its own field of the order.
 */
import type { OrderRecord } from "@/foundation/records/order";
import { isOrderRecent } from "@/foundation/summaries";
import { ActionButtonsContainer } from "@/foundation/ui/buttons/ActionButtonsContainer";
import { ConversationActionButton } from "@/foundation/ui/buttons/ConversationActionButton";
import { ActionsParentContainer } from "@/foundation/ui/overlays/ActionsParentContainer";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import type { CompleteOrderDetails } from "../order/completeOrder";
import { ActionSheet } from "./ActionSheet";
import { CustomCardComponent } from "./CustomCardComponent";
import { ShowMoreDetails } from "./ShowMoreDetails";
import { useCompleteOrderDetails } from "./useCompleteOrderDetails";

interface OrderCardProps {
  orderDetails: OrderRecord;
  /** The customer's. */
  creatorId?: string;
}

/** An order with all that an agent can do to it. */
export function OrderCard(props: OrderCardProps) {
  const order = useCompleteOrderDetails(props);
  const { showMore, formattedDataToRender, cardImage } = order;
  // Used for the card and again inside the action sheet, so both show the same head. The picture
  // and isRecent come last and would win over fields of the same name in the two sections.
  const head = {
    ...formattedDataToRender.sectionOne,
    ...formattedDataToRender.sectionTwo,
    cardImage,
    isRecent: isOrderRecent(order.fullOrderDetails),
  };
  return (
    <>
      <CustomCardComponent
        {...head}
        showButton
        showMoreButtonText={showMore ? "View less" : "View more"}
        showMoreButtonIcon={showMore ? "chevron-up" : "chevron-down"}
        onPressShowMore={order.onPressShowMore}
      >
        <ShowMoreDetails {...order} tableDataFiltered={order.itemsSectionData.tableData} />
      </CustomCardComponent>
      <ActionSheet order={order}>
        <CustomCardComponent {...head} />
      </ActionSheet>
      <FurtherActions order={order} />
    </>
  );
}

/**
 * Lists the secondary actions in a sheet of their own. Pressing one calls the handler that came
 * with it; nothing is closed from here except through the sheet's own close.
 */
function FurtherActions({ order }: { order: CompleteOrderDetails }) {
  const close = order.closeSecondaryActionsModal;
  // Filtered before the rows are drawn, because the border depends on the place in the list: of
  // three allowed actions the first two get one and the last does not.
  const actions = order.secondaryActionsList.filter(({ allowed }) => allowed);
  return (
    <BottomSheet
      isOpen={order.isSecondaryActionsModalOpen}
      onClose={close}
      label="More actions"
      hideHandle
    >
      <ActionsParentContainer onClose={close} showCloseButton>
        <ActionButtonsContainer>
          {actions.map(({ value, label, onPress }, place) => (
            <ConversationActionButton
              key={value}
              buttonText={label}
              onPress={onPress}
              showBorder={place < actions.length - 1}
            />
          ))}
        </ActionButtonsContainer>
      </ActionsParentContainer>
    </BottomSheet>
  );
}
