#pragma once
#include "game/services/news/NewsFeedStoryExtensions.h"
#include "logic/Systems.h"

namespace lumaro::logic {
class UserRoosters;
class VantorTime;
}  // namespace lumaro::logic

namespace lumaro {

class LiveopsNewsFeedStoryInfo;
class UserRoostersClient;

// Stores which stories the player has opened, and when each one first appeared. It uses the badges in the profile. At
// the start of a session, it removes the keys of stories that are no longer in the feed.
class LiveopsNewsRoosters final : public Object {
 public:
  // The profile accepts at most 101 keys with dates, and the shop's alerts need some of them.
  static constexpr std::size_t kMostDatedKeys = 80;

  void SetRoosterSeen(const LiveopsNewsFeedStoryInfo& info);
  bool HasRoosterBeenSeen(const NewsFeedStory* story) const;
  // Returns the stored date. The first call stores the current time, unless there are kMostDatedKeys already.
  DateTime GenerateTimeNewsWasFirstIntroducedToClient(const NewsFeedStory& story);
  static std::string GetNewsFeedDateRoosterKey(const NewsFeedStory& story);
  void ClearAllSeenRoosters();  // marks all stories as new

  void OnInjected() override;

 private:
  void RemoveDatesExcept(const OrderedSet<std::string>& keptKeys);
  void RemoveSeenKeysExcept(const OrderedSet<std::string>& keptKeys);

  Inject<newsfeed::NewsFeed> newsFeed;
  Inject<UserRoostersClient> roostersClient;
  Inject<logic::UserRoosters> userRoosters;
  Inject<logic::VantorTime> time;
  Inject<logic::VexorLegacyClient> vexorClient;
};

}  // namespace lumaro
