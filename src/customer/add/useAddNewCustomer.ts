/*
 * Drives the form that finds or adds a customer. Typed text runs through useContactFields into two
 * delayed searches, and the chosen tab decides whose hits are shown. A pressed hit and a created
 * customer both end in show, which switches to the profile. Meanwhile the typed texts are mirrored
 * into typedCustomers under the owner, where the next opening begins. Turns keep a late creation
 * from opening its profile after the agent has gone on to somebody else.
 */
import { useEffect, useState } from "react";
import { TYPE_USER } from "@/foundation/constants";
import { createTurns } from "@/foundation/newestRequest";
import type { PersonRecord } from "@/foundation/records/person";
import { renderErrorToast, renderSuccessToast } from "@/foundation/toasts";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { useOnChange } from "@/foundation/ui/hooks/useOnChange";
import { runningTasks, unlessRunning } from "@/foundation/unlessRunning";
import { ownerOf } from "@/store/editor/owner";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { getCreatorProperties } from "@/store/properties/propertyCaches";
import { addCustomer } from "./addCustomer";
import { type Contact, isReachedBy, newCustomerRecord, withoutCallingCode } from "./newCustomer";
import { typedCustomers } from "./typedCustomer";
import { useContactFields } from "./useContactFields";
import { useCustomerSearch } from "./useCustomerSearch";

export type ContactTab = "phone" | "email" | "share";

/** The form that finds a customer or adds one, and whose profile it has led to. */
export function useAddNewCustomer() {
  const dispatch = useAppDispatch();
  // A link may change the workspace before the form has gone.
  const [owner] = useState(useAppSelector(ownerOf));
  // Read once, before the effect below writes to the same entry.
  const [typed] = useState(() => typedCustomers.get(owner));
  const [selectedTab, setSelectedTab] = useState<ContactTab>(typed?.selectedTab ?? "phone");
  const isPhone = selectedTab === "phone";
  const isEmail = selectedTab === "email";
  const isSharingQr = selectedTab === "share";

  const [firstName, onChangeFirstName] = useState(typed?.firstName ?? "");
  const [lastName, onChangeLastName] = useState(typed?.lastName ?? "");
  const fields = useContactFields(typed);
  const { emailInput, phoneInput, completeNumber, country } = fields;
  // Whatever is not the phone tab falls to the e-mail side, the share tab included. That is why
  // hasSearchFailed and canShowAddUser ask for isSharingQr themselves.
  const isValid = isPhone ? fields.isPhoneInputValid : fields.isEmailInputValid;
  const contact: Contact = isPhone
    ? { phone: completeNumber, callingCode: country.callingCode }
    : { email: emailInput };

  // With calling code 1, +15550100200 is searched as 5550100200. Both searches are called whatever
  // the tab, since hooks need the same order in each render; an empty value starts none.
  const phoneSearch = useCustomerSearch(
    withoutCallingCode(completeNumber, country.callingCode),
    true,
  );
  const emailSearch = useCustomerSearch(emailInput, false);
  const search = isPhone ? phoneSearch : emailSearch;
  // Hits can merely resemble what was typed, so they are compared with the whole contact. One
  // match is enough to withhold the button for adding.
  const isKnown = search.found.some((person) => isReachedBy(person, contact));

  const [creator, setCreator] = useState<Partial<PersonRecord>>({});
  const [showProfile, setShowProfile] = useState(false);
  // Going back from the profile runs this again and writes the entry anew from the fields that are
  // still in state.
  useEffect(() => {
    const texts = { firstName, lastName, emailInput, phoneInput };
    // What has led to its customer is done with.
    if (showProfile) typedCustomers.delete(owner);
    else typedCustomers.set(owner, { selectedTab, country, ...texts });
  }, [owner, showProfile, selectedTab, country, firstName, lastName, emailInput, phoneInput]);
  const [takeTurn] = useState(createTurns);
  // The same key stops a second run and tells addingNewUser when to look busy. The names are not
  // in it, so correcting them during a creation does not take the turn.
  const task = `add customer by ${selectedTab} ${isPhone ? completeNumber : emailInput}`;
  // Whoever types on during a creation has turned to somebody else.
  useOnChange(task, takeTurn);
  // Shows the record at hand at once, while its properties are still being fetched.
  const show = (person: Partial<PersonRecord>) => {
    setCreator(person);
    setShowProfile(true);
    if (person.id) dispatch(getCreatorProperties({ id: person.id, type: person.type }));
  };

  const create = async () => {
    const isWanted = takeTurn();
    const customer = newCustomerRecord(firstName, lastName, contact);
    await dispatch(addCustomer(customer, contact))
      .then((id) => {
        // No id means that the contact is taken; a failure rejects and ends in the catch.
        if (!id) {
          renderErrorToast({ description: "Customer already exists." });
          return;
        }
        // A creation that has lost its turn has still succeeded: the success toast comes, but the
        // profile stays closed and the names stay typed.
        if (isWanted()) {
          show({ id, type: TYPE_USER, ...customer });
          // Or the next customer would get them.
          typedCustomers.delete(owner);
          onChangeFirstName("");
          onChangeLastName("");
        }
        renderSuccessToast({ description: "Customer added successfully", placement: "bottom" });
      })
      .catch(() => void renderErrorToast());
    // Whoever exists by now stands in the list, also where only the answer was lost.
    search.searchAgain();
  };

  return {
    selectedTab,
    setSelectedTab,
    isPhone,
    isEmail,
    isSharingQr,
    firstName,
    onChangeFirstName,
    lastName,
    onChangeLastName,
    ...fields,

    existingUsersList: search.found,
    loading: search.isSearching,
    showExisitingCustomersList: (isPhone ? phoneInput : emailInput).length > 0,
    hasSearchFailed: !isSharingQr && search.hasFailed,
    canShowAddUser: !isSharingQr && isValid && !search.isSearching && !search.hasFailed && !isKnown,
    addingNewUser: useObservable(runningTasks, (tasks) => tasks.has(task)),
    // Sets both flags on each press, so an error left on the other tab goes out.
    async addNewCustomer() {
      fields.setShowPhoneError(isPhone && !isValid);
      fields.setShowEmailError(isEmail && !isValid);
      if (isValid) await unlessRunning(task, create);
    },

    showProfile,
    creator,
    setCreator,
    onPressListItem(person: PersonRecord) {
      // Otherwise a creation still under way could replace this profile with its own.
      takeTurn();
      show(person);
    },
    onPressBackButton: () => setShowProfile(false),
  };
}
