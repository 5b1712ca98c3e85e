#pragma once

namespace lumaro {

// Functions that a story's sections call on their dialog. In a row of the list they are null.
struct NewsfeedElementBehaviourActions {
  Callback<> DesireNewsFeedDialogCloseToContinueProcessing;  // a button is about to open another screen
};

}  // namespace lumaro
