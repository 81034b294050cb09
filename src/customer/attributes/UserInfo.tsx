/*
 * Shows a customer's attributes as rows, and opens the dialogs that edit a value or rearrange the
 * list. Definitions and layout come from the store and decide which rows there are; the customer's
 * values are looked up separately by id and joined to each row as it is drawn. Until the values
 * are there, a placeholder or a failure notice takes the place of the rows. A saved arrangement
 * goes back as two lists of names, visible and hidden.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { getAllAttributes } from "@/foundation/attributes/attributeLists";
import { getFormattedValue } from "@/foundation/attributes/attributeValue";
import { CUSTOMER_PROFILE_WIDGET } from "@/foundation/constants";
import type { ConversationRecord, CreatorRecord } from "@/foundation/records/conversation";
import { spacing } from "@/foundation/theme/tokens";
import { renderErrorToast } from "@/foundation/toasts";
import { useRetry } from "@/foundation/ui/lists/useAttempts";
import { useModalStates } from "@/foundation/ui/overlays/useModalStates";
import { Attribute } from "@/foundation/ui/widgets/attributeRows";
import {
  LoadFailure,
  WidgetContainer,
  WidgetHeading,
  WidgetLinkButton,
} from "@/foundation/ui/widgets/parts";
import { ContentLoader } from "@/foundation/ui/widgets/placeholders";
import { showAlert } from "@/platform/alert";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { customerIdOf } from "@/store/properties/creator";
import { areUnseen, getCreatorProperties } from "@/store/properties/propertyCaches";
import { agentRecord } from "@/store/session/agent";
import { DraggableList } from "../DraggableList";
import {
  type AttributeItem,
  getAttributeList,
  getVisibileAndHiddenAttributes,
  toAttributeLayout,
} from "./attributeLayout";
import { AttributeEditModal } from "./editor/AttributeEditModal";
import { isUnseen, type ProfileAttribute, shownValue, withValue } from "./profileAttribute";
import { saveArrangement } from "./saveArrangement";
import { useEditAttribute } from "./useEditAttribute";

interface UserInfoProps {
  conversationDetails?: Partial<ConversationRecord>;
  /** The customer or visitor. */
  creator?: Partial<CreatorRecord>;
}

/** The attributes of a customer, of which the agent chooses what shows, and in which order. */
export function UserInfo({ conversationDetails, creator = {} }: UserInfoProps) {
  // The conversation's customer id wins over the creator's own. The || also skips an empty string,
  // so the result is "" only when neither source has an id.
  const creatorId = customerIdOf(conversationDetails ?? {}) || creator.id || "";
  const values = useAppSelector((state) => state.creatorProperties[creatorId]);
  const { visible, hidden } = useAttributeItems();
  const [isExpanded, setIsExpanded] = useState(false);
  // The dialog is mounted only while this is open, so each opening starts with fresh state.
  const arrangement = useModalStates();
  const dispatch = useAppDispatch();
  const config = useAppSelector((state) => state.auth.config);
  const editing = useEditAttribute();
  // Used in three ways: handed to the retry below, and called when a press meets a value that is
  // not there yet.
  const load = () => dispatch(getCreatorProperties({ id: creatorId, type: creator.type }));
  useRetry(Boolean(values?.error), load);
  // Without an id there is nothing to wait for, so the rows are drawn at once, without the
  // placeholder. An error counts as a failure on screen only while this holds; otherwise the rows
  // stay.
  const isWaiting = creatorId !== "" && areUnseen(values);

  const onPress = (attribute: ProfileAttribute) => {
    // An editor opened now would start from a value that is not known, and saving could overwrite
    // the real one. So the press reports an error and loads again instead. Attributes that cannot
    // be edited, or a missing id, skip this check and go straight to the usual press handling.
    if (attribute.isAgentEditable && creatorId && isUnseen(attribute, values)) {
      renderErrorToast();
      load();
    } else editing.onPressAttribute(attribute);
  };
  const drawRow = ({ label, data, property }: AttributeItem) => {
    // The raw value is found by the attribute's propertyName, which is what data holds. It is kept
    // next to the formatted one because the row shows text, while the editors start from the
    // original.
    const original = values?.data?.[data];
    const formatted = getFormattedValue(data, original, property, config, creator);
    const attribute = withValue(property, original, formatted);
    return (
      <Attribute
        key={data}
        keyName={label}
        keyValue={shownValue(attribute)}
        isEditable={attribute.isAgentEditable}
        onPress={() => onPress(attribute)}
        onLongPress={() => editing.onPressCopyAction(attribute)}
      />
    );
  };

  return (
    <>
      <WidgetHeading value={CUSTOMER_PROFILE_WIDGET} />
      {isWaiting && values?.error ? (
        <LoadFailure />
      ) : (
        <WidgetContainer>
          {isWaiting ? (
            <ContentLoader rows={3} />
          ) : (
            <>
              {visible.map(drawRow)}
              {isExpanded && hidden.map(drawRow)}
              <View style={styles.links}>
                <WidgetLinkButton
                  text={isExpanded ? "Show less" : `Show ${hidden.length} more`}
                  onPress={() => setIsExpanded(!isExpanded)}
                />
                <WidgetLinkButton
                  text="Edit"
                  accessibilityLabel="Edit attributes"
                  onPress={arrangement.openModal}
                />
              </View>
            </>
          )}
        </WidgetContainer>
      )}
      {arrangement.isModalOpen && (
        <ArrangementDialog visible={visible} hidden={hidden} onClose={arrangement.closeModal} />
      )}
      {editing.attributeEditModalVisible && editing.selectedProperty && (
        <AttributeEditModal
          modalVisible
          closeModal={editing.closeAttributeEditModal}
          selectedProperty={editing.selectedProperty}
          conversationDetails={conversationDetails}
          creator={creator}
        />
      )}
    </>
  );
}

/** The workspace's attributes in the arrangement that holds for the agent. */
function useAttributeItems() {
  // Nothing is cached here: the split is worked out again on each render, so a change to the
  // agent, the workspace or the definitions shows without any syncing.
  const { globalAttributes, customAttributes } = useAppSelector(
    (state) => state.personProperties.data,
  );
  const agent = useAppSelector(agentRecord);
  const tenant = useAppSelector((state) => state.auth.currentTenant);
  const attributes = getAllAttributes(globalAttributes, customAttributes);
  // The role is passed along because a system admin's own layout is passed over in favour of the
  // workspace's.
  const names = getVisibileAndHiddenAttributes(agent, tenant, attributes, agent?.role);
  return {
    visible: getAttributeList(names.visibleAttributes, attributes, true),
    hidden: getAttributeList(names.hiddenAttributes, attributes, false),
  };
}

interface ArrangementDialogProps {
  visible: AttributeItem[];
  hidden: AttributeItem[];
  onClose: () => void;
}

function ArrangementDialog({ visible, hidden, onClose }: ArrangementDialogProps) {
  const dispatch = useAppDispatch();
  const [loading, setLoading] = useState(false);
  // Gets all items in their new order, each with its visible flag. Phone shown and ltv hidden, for
  // example, become visibleAttributes ["phone"] and hiddenAttributes ["ltv"].
  const save = async (items: AttributeItem[]) => {
    setLoading(true);
    // Both outcomes are turned into a boolean, so a rejection does not skip the line that ends the
    // loading state.
    const isSaved = await dispatch(saveArrangement(toAttributeLayout(items))).then(
      () => true,
      () => false,
    );
    setLoading(false);
    // After a failure the dialog stays open, so the agent can submit again.
    if (isSaved) onClose();
    else showAlert("Oops! Something went wrong.", "Please try again later");
  };
  return (
    <DraggableList
      heading="Attributes"
      isModalVisible
      onModalClose={onClose}
      loading={loading}
      visibleList={visible}
      hiddenList={hidden}
      onEditModalSubmit={save}
    />
  );
}

const styles = StyleSheet.create({
  links: {
    flexDirection: "row",
    justifyContent: "space-between",
    paddingHorizontal: spacing.md,
  },
});
