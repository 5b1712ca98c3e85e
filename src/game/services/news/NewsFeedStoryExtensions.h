// Functions for news stories that do not depend on the player.
#pragma once
#include "model/config/game.fwd.h"
#include "model/config/requirements.h"
#include "model/newsfeed.h"

namespace lumaro {

using newsfeed::NewsFeedStory;

namespace NewsFeedStoryExtensions {

using SharedRequirements = std::vector<Ptr<config::SharedRequirement>>;

// Returns the ending of a story's badge keys: its legacy id, or else its id.
std::string GetRoosterSuffix(const NewsFeedStory& story);
std::string GetSeenRoosterKey(const NewsFeedStory* newsFeedStory);  // empty for null

// Leaves out requirements that the configuration does not allow for news.
SharedRequirements GetRequirements(const NewsFeedStory* newsFeedStory, const config::GameConfig* gameConfig);
SharedRequirements GetRequirementsFromIds(
    const std::vector<std::string>& requirementIds, const List<config::SharedRequirement>& allowedRequirements);

}  // namespace NewsFeedStoryExtensions

// Stories with a higher `order` come first. With equal orders, the later start comes first.
struct NewsFeedOrder {
  static std::strong_ordering Compare(const NewsFeedStory* x, const NewsFeedStory* y);
};

// Returns the stories that are active at `now`, including drafts, in NewsFeedOrder. With `debug`, returns all stories.
// LiveopsNewsController decides which of them the player sees.
std::vector<NewsFeedStory*> ActiveNewsFeedStories(const newsfeed::NewsFeed& feed, DateTime now, bool debug);

}  // namespace lumaro
