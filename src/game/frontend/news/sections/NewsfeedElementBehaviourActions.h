#pragma once

namespace lumaro {

// What the sections of a story may ask of the dialog around them. In a row of the list nothing is set.
struct NewsfeedElementBehaviourActions {
  Callback<> DesireNewsFeedDialogCloseToContinueProcessing;  // a button is about to take the player to another screen
};

}  // namespace lumaro
