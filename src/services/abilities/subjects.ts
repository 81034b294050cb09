/** A record that an ability set is asked about. The class gives the subject's name. */
class SubjectRecord {
  constructor(fields: object) {
    Object.assign(this, fields);
  }
}

export class ConversationSubject extends SubjectRecord {
  static modelName = "Conversation";
}

export class ConversationView extends SubjectRecord {
  static modelName = "ConversationView";
}
