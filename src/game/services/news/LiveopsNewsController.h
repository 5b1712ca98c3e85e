#pragma once
#include "game/config/DeviceSettingValues.h"
#include "game/config/PlayerPrefKeyItem.h"
#include "game/services/news/LiveopsNewsFeedStoryInfo.h"
#include "logic/Systems.h"

namespace lumaro::logic {
class UserBasicInfo;
class UserLocalisedCampaigns;
class VantorTime;
}  // namespace lumaro::logic

namespace lumaro {

class DeveloperSettings;
class LiveopsNewsFeedContentStoryUtils;
class LiveopsNewsRoosters;

struct NewsContentChanged {};  // fired after each refresh

// Prepares the news for the player: the visible stories in their order, and which of them are new. The list changes
// only in RefreshNews. The database's records never change.
class LiveopsNewsController final : public Object, public iPlayerPrefChangedListener<NewsViewerType> {
 public:
  using StoryInfo = LiveopsNewsFeedStoryInfo;
  static constexpr std::string_view CLIDE_REPLACEMENT_STRING = "[clide]";  // replaced by the player's id

  void RefreshNews();
  const std::vector<Ref<StoryInfo>>& ActiveNewsFeedStories() const { return activeNewsFeed; }
  int NewStoryCount() const { return newNewsCount; }
  void SetNewsFeedStorySeen(StoryInfo& info);
  StoryInfo* GetNewsFeedToPopup() const;  // the waiting story with the lowest order

  // Whether the home screen shows its news widget.
  bool ShouldShowNewsFeedHudWidget() const;
  StoryInfo* GetNewsFeedForPlaySongScreenWidget() const;
  config::NewsFeedHudElementTemplate* GetHudElementsForNewsStoryId(const DrovikGuid& newsFeedStoryId) const;

  bool CanSeeDraftNews() const;
  bool CanSeeFutureNews() const;

  void OnInjected() override;
  void PlayerPrefChanged(PlayerPrefKeyItem<NewsViewerType>&) override { RefreshNews(); }

 private:
  using SharedRequirements = NewsFeedStoryExtensions::SharedRequirements;

  std::vector<Ref<StoryInfo>> GenerateActiveNews();
  Ref<StoryInfo> GetNewsFeedStoryInfoIfValidForShowing(NewsFeedStory& stored);
  Ref<StoryInfo> CreateNewsFeedStoryInfo(NewsFeedStory& story, SharedRequirements storyRequirements);
  bool NewsFeedStoryTypeShouldBeShown(const NewsFeedStory& story) const;
  bool IsLiveNow(const NewsFeedStory& story) const;
  bool AreAllMet(const SharedRequirements& storyRequirements) const;
  bool IsNewsFeedSameCampaignAsPlayer(const SharedRequirements& storyRequirements) const;
  void DoNewsFeedTextReplacements(StoryInfo& info) const;
  void CountNewStories();

  Inject<DiContainer> container;
  Inject<newsfeed::NewsFeed> newsFeed;
  Inject<config::GameConfig> gameConfig;
  Inject<DeveloperSettings> developerSettings;
  Inject<LiveopsNewsFeedContentStoryUtils> contentStoryUtils;
  Inject<LiveopsNewsRoosters> newsRoosters;
  Inject<Signal<NewsContentChanged>> newsContentChanged;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::Requirements> requirements;
  Inject<logic::UserBasicInfo> userBasicInfo;
  Inject<logic::UserLocalisedCampaigns> userLocalisedCampaigns;
  Inject<logic::VantorTime> time;

  std::vector<Ref<StoryInfo>> activeNewsFeed;
  int newNewsCount = 0;
};

}  // namespace lumaro
