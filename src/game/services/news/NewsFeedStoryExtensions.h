// Questions about news stories that need no player.
#pragma once
#include "model/config.fwd.h"
#include "model/config/requirements.h"
#include "model/newsfeed.h"

namespace lumaro {

using newsfeed::NewsFeedStory;

namespace NewsFeedStoryExtensions {

using SharedRequirements = std::vector<Ptr<config::SharedRequirement>>;

// What a story's badge keys end with: its legacy id if it has one, else its id.
std::string GetRoosterSuffix(const NewsFeedStory& story);
std::string GetSeenRoosterKey(const NewsFeedStory* newsFeedStory);  // empty for no story

// Ids that the configuration does not allow for news are left out.
SharedRequirements GetRequirements(const NewsFeedStory* newsFeedStory, const config::GameConfig* gameConfig);
SharedRequirements GetRequirementsFromIds(
    const std::vector<std::string>& requirementIds, const List<config::SharedRequirement>& allowedRequirements);

}  // namespace NewsFeedStoryExtensions

// The higher `order` comes first, and of equal ones the later start.
struct NewsFeedOrder {
  static std::strong_ordering Compare(const NewsFeedStory* x, const NewsFeedStory* y);
};

// The stories whose window contains `now`, drafts too, in NewsFeedOrder. With `debug` it returns all stories.
// What a player sees is decided by LiveopsNewsController.
std::vector<NewsFeedStory*> ActiveNewsFeedStories(const newsfeed::NewsFeed& feed, DateTime now, bool debug);

}  // namespace lumaro
