#include "game/frontend/news/BaseLiveopsNewsFeedElement.h"

#include "game/frontend/news/sections/BaseLiveopsNewsFeedSectionsElement.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void BaseLiveopsNewsFeedElement::OnCreated() {
  for (const Ref<UIButton>& button : clickButtons)
    if (button) button->AddListener({this, &Self::OnClick});
}

void BaseLiveopsNewsFeedElement::Setup(
    const Ref<LiveopsNewsFeedStoryInfo>& newsFeedStoryInfo, NewsfeedElementBehaviourActions actions) {
  behaviourActions = std::move(actions);
  auto inDialog = New<LiveopsNewsFeedElementConfig>();
  inDialog->NewsFeedStoryInfo = newsFeedStoryInfo;
  SetConfig(inDialog);
}

LiveopsNewsFeedStoryInfo* BaseLiveopsNewsFeedElement::ValidStory() const {
  LiveopsNewsFeedStoryInfo* info = Config() ? Config()->NewsFeedStoryInfo.get() : nullptr;
  return info && info->IsValid() ? info : nullptr;
}

void BaseLiveopsNewsFeedElement::OnClick() {
  if (!Config() || !Config()->ClickCallback) return;
  Config()->ClickCallback(this);
  RefreshIsNew();
}

void BaseLiveopsNewsFeedElement::Refresh() {
  SetupUI(ValidStory());
  RefreshIsNew();
}

void BaseLiveopsNewsFeedElement::RefreshIsNew() {
  const LiveopsNewsFeedStoryInfo* info = ValidStory();
  SetIsNewState(info && info->IsNew);
}

void BaseLiveopsNewsFeedElement::SetIsNewState(bool isNew) {
  if (state) state->SetStateActive("IsNew", isNew);
}

void BaseLiveopsNewsFeedElement::SetHasAppearDateState(bool hasDate) {
  if (state) state->SetStateActive("HasAppearDate", hasDate);
}

void BaseLiveopsNewsFeedElement::ShowTitleAndDate(const LiveopsNewsFeedStoryInfo* info) {
  if (titleLabel) titleLabel->SetLocalisedText(info ? info->HeaderText() : "");
  SetHasAppearDateState(info && appearDateLabel);
  if (!appearDateLabel) return;
  if (!info) {
    appearDateLabel->ClearLoc();
    return;
  }
  const double days = (clock->Now() - info->TimeAdded()).TotalDays();
  if (days > 1)
    appearDateLabel->SetLoc(SwayLang::GetTranslator(dateLangTranslation).Bind("days", static_cast<int>(days)));
  else appearDateLabel->SetLoc(todayLangTranslation);
}

void BaseLiveopsNewsFeedElement::CleanupUI() {
  if (newsFeedSectionsElement) newsFeedSectionsElement->CleanupUI();
}

void BaseLiveopsNewsFeedElement::Clear() {
  CleanupUI();
  BaseListItem::Clear();
}

}  // namespace lumaro
