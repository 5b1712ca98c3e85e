#pragma once
#include "game/services/news/NewsFeedStoryExtensions.h"
#include "model/assets.fwd.h"

namespace lumaro {

// A visible story for the screens: its record, whether the player has opened it, and its templates.
class LiveopsNewsFeedStoryInfo final : public Object {
 public:
  void Setup(Ptr<NewsFeedStory> story, DateTime firstListed);

  Ptr<NewsFeedStory> Story;
  bool IsNew = false;
  bool ShouldPopup = false;
  NewsFeedStoryExtensions::SharedRequirements Requirements;

  bool IsValid() const { return Story != nullptr; }
  const std::string& HeaderText() const { return Story->title; }
  int Order() const { return Story->order; }
  DateTime TimeAdded() const { return timeAdded; }  // when the player's list first contained the story
  Ptr<imagestreaming::StreamableImage> FeedImage() const;
  std::strong_ordering CompareTo(const LiveopsNewsFeedStoryInfo& other) const { return other.Order() <=> Order(); }
  std::string GetNewsFeedSeenRoosterKey() const { return NewsFeedStoryExtensions::GetSeenRoosterKey(Story.get()); }

  // The templates of its row and its dialog. Only content stories and multi-image stories can have them.
  assets::EngineAsset* FeedPrefab() const;
  assets::EngineAsset* PopupPrefab() const;
  bool HasFeedPrefab() const { return FeedPrefab() != nullptr; }
  bool HasPopupPrefab() const { return PopupPrefab() != nullptr; }

 private:
  const config::NewsFeedStoryTemplate* Templates() const;

  Inject<config::GameConfig> gameConfig;
  DateTime timeAdded;
};

}  // namespace lumaro
