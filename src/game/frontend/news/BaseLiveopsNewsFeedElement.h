#pragma once
#include "core/time/Clock.h"
#include "game/frontend/news/sections/NewsfeedElementBehaviourActions.h"
#include "game/services/news/LiveopsNewsFeedStoryInfo.h"
#include "game/ui/lists/BaseListItem.h"

namespace lumaro {

class BaseLiveopsNewsFeedElement;
class BaseLiveopsNewsFeedSectionsElement;
class FlowMultiToggle;
class SwayText;
class UIButton;

struct LiveopsNewsFeedElementConfig final : Object {
  Ref<LiveopsNewsFeedStoryInfo> NewsFeedStoryInfo;
  Callback<BaseLiveopsNewsFeedElement*> ClickCallback;  // null inside a dialog
};

// Shows one story, as a row of the list or inside a dialog. Its template can have the states "IsNew" and
// "HasAppearDate". It stays empty if there is no story, or if the story is of another kind.
class BaseLiveopsNewsFeedElement : public BaseListItem<Ref<LiveopsNewsFeedElementConfig>> {
 public:
  // Call this for an element inside a dialog.
  void Setup(const Ref<LiveopsNewsFeedStoryInfo>& newsFeedStoryInfo, NewsfeedElementBehaviourActions actions);
  virtual void CleanupUI();

  void Refresh() override;
  void Clear() override;
  void OnCreated() override;

 protected:
  virtual void SetupUI(LiveopsNewsFeedStoryInfo* info) {}
  void ShowTitleAndDate(const LiveopsNewsFeedStoryInfo* info);  // null clears both

  Ref<BaseLiveopsNewsFeedSectionsElement> newsFeedSectionsElement;  // can be null
  NewsfeedElementBehaviourActions behaviourActions;

 private:
  LiveopsNewsFeedStoryInfo* ValidStory() const;
  void OnClick();
  void RefreshIsNew();
  void SetIsNewState(bool isNew);
  void SetHasAppearDateState(bool hasDate);

  Inject<IClock> clock;

  // Each can be null.
  Ref<SwayText> titleLabel, appearDateLabel;
  Ref<FlowMultiToggle> state;

  std::vector<Ref<UIButton>> clickButtons;
  std::string todayLangTranslation = "Today";
  std::string dateLangTranslation = "DaysAgo";

 public:
  using Self = BaseLiveopsNewsFeedElement;
  using Authored =
      Fields<BaseListItem<Ref<LiveopsNewsFeedElementConfig>>, &Self::newsFeedSectionsElement, &Self::titleLabel,
             &Self::appearDateLabel, &Self::state, &Self::clickButtons, &Self::todayLangTranslation,
             &Self::dateLangTranslation>;
};

}  // namespace lumaro
