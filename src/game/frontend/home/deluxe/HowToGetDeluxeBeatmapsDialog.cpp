#include "game/frontend/home/deluxe/HowToGetDeluxeBeatmapsDialog.h"

#include "game/frontend/home/deluxe/DeluxeUnlockedStandaloneDialog.h"
#include "game/frontend/navigation/SongCollectionEvents.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void HowToGetDeluxeBeatmapsDialog::OnInjected() {
  UIDialog::OnInjected();
  infoButton->AddListener({this, [this] { DeluxeUnlockedStandaloneDialog::Explain(*screenManager); }});
  ActAtTap(*this, continueButton, {this, &HowToGetDeluxeBeatmapsDialog::Continue});
  ActAtTap(*this, backButton, {this, &HowToGetDeluxeBeatmapsDialog::GoBack});
}

void HowToGetDeluxeBeatmapsDialog::Setup(Callback<> onClose, Callback<> onContinue) {
  closed = std::move(onClose);
  continued = std::move(onContinue);
}

BackKey HowToGetDeluxeBeatmapsDialog::OnBackKey() {
  if (!CanClose()) return BackKey::Stays;
  GoBack();
  return BackKey::Done;
}

void HowToGetDeluxeBeatmapsDialog::GoBack() {
  if (closed) closed();
  Close();
}

void HowToGetDeluxeBeatmapsDialog::Continue() {
  if (continued) continued();
  Close();
  eventBus->Fire(JumpToSongCollectionEvent{
      .FilterTypeToSet = config::SongCollectionFilterType::SongsWithDeluxeBeatmapsNotUnlockedYet});
}

}  // namespace lumaro
