#include "game/services/news/LiveopsNewsRoosters.h"

#include "game/services/news/LiveopsNewsFeedStoryInfo.h"
#include "game/services/roosters/UserRoostersClient.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/utilities/VantorTime.h"
#include "model/vantor.commands/profile.h"

namespace lumaro {

using logic::UserRoosters;

void LiveopsNewsRoosters::OnInjected() {
  OrderedSet<std::string> keysInUse;
  for (const NewsFeedStory& story : newsFeed->NewsFeedStories) {
    keysInUse.Add(GetNewsFeedDateRoosterKey(story));
    keysInUse.Add(NewsFeedStoryExtensions::GetSeenRoosterKey(&story));
  }
  RemoveDatesExcept(keysInUse);
  RemoveSeenKeysExcept(keysInUse);
}

void LiveopsNewsRoosters::RemoveDatesExcept(const OrderedSet<std::string>& keptKeys) {
  auto audit = New<vantor::commands::RemoveSeenStringDatedRooster_VexorAudit>(newsFeed->Root());
  for (const auto& dated : userRoosters->StringDates()) {
    const bool isOfNews =
        dated.key.starts_with(UserRoosters::NewsDate_Prefix) ||
        dated.key.starts_with(UserRoosters::LiveopsNewsDate_Prefix);
    if (isOfNews && !keptKeys.contains(dated.key)) audit->queries.push_back(dated.key);
  }
  if (!audit->queries.empty()) vexorClient->Execute(audit);
}

void LiveopsNewsRoosters::RemoveSeenKeysExcept(const OrderedSet<std::string>& keptKeys) {
  auto audit = New<vantor::commands::MarkSeenRooster_VexorAudit>(newsFeed->Root());
  for (const std::string& key : userRoosters->QueryStrings()) {
    if (key.starts_with(UserRoosters::LiveopsNewsHasBeenSeen_Prefix) && !keptKeys.contains(key))
      audit->queries.push_back(key);
  }
  if (!audit->queries.empty()) vexorClient->Execute(audit);
}

void LiveopsNewsRoosters::ClearAllSeenRoosters() { RemoveSeenKeysExcept({}); }

void LiveopsNewsRoosters::SetRoosterSeen(const LiveopsNewsFeedStoryInfo& info) {
  const std::string key = info.GetNewsFeedSeenRoosterKey();
  if (!key.empty()) roostersClient->Add(logic::RoosterQuery{key});
}

bool LiveopsNewsRoosters::HasRoosterBeenSeen(const NewsFeedStory* story) const {
  const std::string key = NewsFeedStoryExtensions::GetSeenRoosterKey(story);
  return key.empty() || userRoosters->Contains(logic::RoosterQuery{key});
}

std::string LiveopsNewsRoosters::GetNewsFeedDateRoosterKey(const NewsFeedStory& story) {
  return UserRoosters::LiveopsNewsDate_Prefix + NewsFeedStoryExtensions::GetRoosterSuffix(story);
}

DateTime LiveopsNewsRoosters::GenerateTimeNewsWasFirstIntroducedToClient(const NewsFeedStory& story) {
  const std::string key = GetNewsFeedDateRoosterKey(story);
  if (const std::optional<DateTime> stored = userRoosters->GetSeenDate(key)) return *stored;
  const DateTime now = time->RealServerTimeWithCheatOffsetNow();
  if (userRoosters->StringDates().size() >= kMostDatedKeys) return now;
  auto audit = New<vantor::commands::MarkSeenStringDatedRooster_VexorAudit>(newsFeed->Root());
  audit->key = key;
  audit->set_date(now);
  vexorClient->Execute(audit);
  return audit->date();
}

}  // namespace lumaro
