#include "game/services/news/NewsFeedStoryExtensions.h"

#include "logic/profile/UserRoosters.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

namespace NewsFeedStoryExtensions {

std::string GetRoosterSuffix(const NewsFeedStory& story) {
  return story.legacyId != 0 ? Concat(story.legacyId) : story.id.ToString();
}

std::string GetSeenRoosterKey(const NewsFeedStory* newsFeedStory) {
  if (!newsFeedStory) return {};
  return logic::UserRoosters::LiveopsNewsHasBeenSeen_Prefix + GetRoosterSuffix(*newsFeedStory);
}

SharedRequirements GetRequirements(const NewsFeedStory* newsFeedStory, const config::GameConfig* gameConfig) {
  if (!gameConfig || !gameConfig->NewsFeedConfig) return {};
  const List<config::SharedRequirement>& allowed = gameConfig->NewsFeedConfig->LiveOpsRequirements;
  if (const auto* story = As<const newsfeed::MultiImageTextStory>(newsFeedStory))
    return GetRequirementsFromIds(story->requirements, allowed);
  if (const auto* story = As<const newsfeed::ContentStory>(newsFeedStory))
    return GetRequirementsFromIds(story->requirements, allowed);
  return {};
}

SharedRequirements GetRequirementsFromIds(
    const std::vector<std::string>& requirementIds, const List<config::SharedRequirement>& allowedRequirements) {
  SharedRequirements found;
  for (const std::string& id : requirementIds) {
    for (config::SharedRequirement& allowed : allowedRequirements) {
      if (allowed.requirement_id != id) continue;
      found.push_back(&allowed);
      break;
    }
  }
  return found;
}

}  // namespace NewsFeedStoryExtensions

std::strong_ordering NewsFeedOrder::Compare(const NewsFeedStory* x, const NewsFeedStory* y) {
  return std::tie(y->order, y->startTimeMsecs) <=> std::tie(x->order, x->startTimeMsecs);
}

std::vector<NewsFeedStory*> ActiveNewsFeedStories(const newsfeed::NewsFeed& feed, DateTime now, bool debug) {
  const std::int64_t nowMsecs = now.UnixMilliseconds();
  std::vector<NewsFeedStory*> stories;
  for (NewsFeedStory& story : feed.NewsFeedStories)
    if (debug || (story.startTimeMsecs <= nowMsecs && nowMsecs < story.endTimeMsecs)) stories.push_back(&story);
  SortStable(stories, &NewsFeedOrder::Compare);
  return stories;
}

}  // namespace lumaro
