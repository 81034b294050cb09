/** What every answer with messages asks for: the common fields, then those of each kind. */
export const messageSelection = `
  id conversationId createdAt type optionValue callSubject
  ... on Text {
    senderId from senderType mediaType mediaValue
    mediaFormValue { name value dataType }
    htmlValue s3ReferenceURL attachments
    actualToEmails actualFromEmail replyTo ccEmails bccEmails updatedAt
    callInfo {
      startedAt answeredAt endedAt duration status direction rawDigits missedCallReason cost
      comments tags
    }
    fbDMData { isProduct isStory isMention isShare url id isUnsupported }
    facebookCommentData { isHidden canLike canHide permalinkUrl isLiked id }
    yotpoData { type props { keyName value } }
    isDeleted deletedBy
    replyingTo { sender msg id }
    reactions { name users }
    messageDeliveryStatus { errorCode errorMessage }
    campaignData { campaignId campaignAction campaignName }
  }
  ... on Activity {
    actor activityValue activityType actingFeature isItInactivityTimeout previousAssignee ruleId
  }
  ... on PrivateNote {
    mentions operatorId text attachments htmlValue
    actualToEmails actualFromEmail replyTo ccEmails bccEmails senderId isDeleted deletedBy updatedAt
    replyingTo { sender msg }
    reactions { name users }
  }
  ... on Draft {
    operatorId text attachments activeInputTab activeChildTab subject forwardToEmail
    selectedCCAndBCC { bccEmails ccEmails }
    instaActions {
      ... on AssignInstaAction {
        action
        value { actualName canBeAssignedToConversations email id }
      }
      ... on PriorityInstaAction { action value { priorityId: id label } }
      ... on TagInstaAction { action value { tagId label } }
      ... on LastOrderInstaAction { action value { lastOrderId: id lastOrderLabel: label } }
      ... on CloseInstaAction { action }
    }
  }
`;

/** The removal of a draft answers with the draft itself, not with one of the kinds. */
export const removedDraftSelection = `
  id conversationId createdAt type optionValue callSubject
  operatorId text attachments activeInputTab activeChildTab
  selectedCCAndBCC { bccEmails ccEmails }
  subject
`;
