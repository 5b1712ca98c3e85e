#include "game/frontend/news/LiveopsNewsFeedDialog.h"

#include "game/frontend/news/BaseLiveopsNewsFeedElement.h"
#include "game/services/news/LiveopsNewsController.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void LiveopsNewsFeedDialog::OnInjected() {
  UIDialog::OnInjected();
  for (const Ref<UIButton>& button : closeButtons) button->AddListener({this, &Self::CloseButtonPressed});
}

void LiveopsNewsFeedDialog::Setup(const Ref<LiveopsNewsFeedStoryInfo>& newsFeedStoryInfo, bool destroyOnClose,
                                  Callback<LiveopsNewsFeedDialogCloseResults> whenClosed) {
  onClose = std::move(whenClosed);
  results = {};
  if (newsFeedStoryInfo->IsNew || newsFeedStoryInfo->ShouldPopup)
    newsController->SetNewsFeedStorySeen(*newsFeedStoryInfo);
  SetDestroyOnTransitionOut(destroyOnClose);
  if (newsFeedElement) {
    newsFeedElement->Setup(
        newsFeedStoryInfo,
        {.DesireNewsFeedDialogCloseToContinueProcessing = {this, &Self::DialogWantsToCloseToContinueProcessing}});
  }
  if (scrollRect) scrollRect->SetNormalizedPosition({0, 1});
}

void LiveopsNewsFeedDialog::DialogWantsToCloseToContinueProcessing() {
  if (!CanClose()) return;
  results.NewsfeedClosingWillContinueProcessing = true;
  CloseButtonPressed();
}

void LiveopsNewsFeedDialog::CloseButtonPressed() {
  if (CanClose()) Close({this, &Self::CloseComplete});
}

BackKey LiveopsNewsFeedDialog::OnBackKey() {
  if (!CanClose()) return BackKey::Stays;
  BackButtonPressed();
  return BackKey::Done;
}

void LiveopsNewsFeedDialog::CloseComplete() {
  if (const auto report = std::exchange(onClose, {})) report(results);
}

void LiveopsNewsFeedDialog::OnTransitionOutComplete() {
  if (State() == ScreenState::Inactive && newsFeedElement) newsFeedElement->CleanupUI();
  UIDialog::OnTransitionOutComplete();
}

}  // namespace lumaro
