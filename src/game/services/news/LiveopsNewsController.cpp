/*
 * Builds the list of news stories that the player may see and answers questions about it.
 * RefreshNews filters the stored stories, sorts them, fills in the player's id, counts the new
 * ones and then tells the listeners. The other methods read that list, so it is empty before the
 * first refresh. Marking a story as seen changes its entry and the count in place, without a new
 * refresh.
 */
#include "game/services/news/LiveopsNewsController.h"

#include "core/text/PercentEncoded.h"
#include "data/ProtoInput.h"
#include "game/config/DeveloperSettings.h"
#include "game/services/news/LiveopsNewsFeedContentStoryUtils.h"
#include "game/services/news/LiveopsNewsRoosters.h"
#include "logic/features/FeatureFlags.h"
#include "logic/profile/UserBasicInfo.h"
#include "logic/profile/UserLocalisedCampaigns.h"
#include "logic/requirements/Requirements.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

void LiveopsNewsController::OnInjected() {
  // Registering does not build the list. From then on, a change of the viewer type refreshes the
  // news through PlayerPrefChanged.
  developerSettings->NewsViewerType.AddListener(this, /*fireImmediately=*/false);
}

bool LiveopsNewsController::CanSeeDraftNews() const {
  return developerSettings->NewsViewerType.Value() == NewsViewerType::DraftViewer;
}

// The setting holds one viewer type at a time, so a viewer of future news does not see drafts, and
// the reverse.
bool LiveopsNewsController::CanSeeFutureNews() const {
  return developerSettings->NewsViewerType.Value() == NewsViewerType::FutureViewer;
}

void LiveopsNewsController::RefreshNews() {
  activeNewsFeed = GenerateActiveNews();
  CountNewStories();
  // Dispatched last, so that listeners already read the new list and the new count.
  newsContentChanged->Dispatch({});
}

void LiveopsNewsController::CountNewStories() {
  newNewsCount = static_cast<int>(std::ranges::count_if(activeNewsFeed, [](const auto& info) { return info->IsNew; }));
}

std::vector<Ref<LiveopsNewsFeedStoryInfo>> LiveopsNewsController::GenerateActiveNews() {
  const config::NewsFeedConfigTemplate* settings = gameConfig->NewsFeedConfig.get();
  config::RequirementTemplate* newsActive =
      settings && settings->NewsActiveRequirement ? settings->NewsActiveRequirement->requirement() : nullptr;
  // Without a configured requirement there is no news at all, so a missing config hides the
  // feature instead of opening it.
  if (!newsActive || !requirements->IsRequirementsMet(newsActive)) return {};

  std::vector<Ref<StoryInfo>> visible;
  for (NewsFeedStory& story : newsFeed->NewsFeedStories)
    if (const Ref<StoryInfo> info = GetNewsFeedStoryInfoIfValidForShowing(story)) visible.push_back(info);
  // The sort is stable, so stories that compare as equal keep their order from the feed.
  SortStable(visible, [](const Ref<StoryInfo>& a, const Ref<StoryInfo>& b) { return a->CompareTo(*b); });
  for (const Ref<StoryInfo>& info : visible) DoNewsFeedTextReplacements(*info);
  return visible;
}

Ref<LiveopsNewsFeedStoryInfo> LiveopsNewsController::GetNewsFeedStoryInfoIfValidForShowing(NewsFeedStory& stored) {
  // Comes first, because the checks below use the converted story. A converted story thus also
  // depends on the flag for content stories.
  const Ptr<NewsFeedStory> story = contentStoryUtils->ConvertNewsfeedStoryToContentStoryIfNecessary(&stored);
  if (!NewsFeedStoryTypeShouldBeShown(*story)) return nullptr;
  // A draft shown to a draft viewer skips the test of status and dates. It also skips the
  // requirements, unless the developer setting always checks them.
  const bool isShownDraft = story->status == newsfeed::NewsFeedStoryStatus::Draft && CanSeeDraftNews();
  if (!isShownDraft && !IsLiveNow(*story)) return nullptr;

  SharedRequirements storyRequirements = NewsFeedStoryExtensions::GetRequirements(story.get(), gameConfig.get());
  const bool alwaysChecks = developerSettings->NewsViewerAlwaysChecksRequirements.Value();
  if ((alwaysChecks || !isShownDraft) && !AreAllMet(storyRequirements)) return nullptr;
  // The campaign is compared only under the developer setting. Otherwise the requirements alone
  // decide.
  if (alwaysChecks && !IsNewsFeedSameCampaignAsPlayer(storyRequirements)) return nullptr;
  return CreateNewsFeedStoryInfo(*story, std::move(storyRequirements));
}

bool LiveopsNewsController::NewsFeedStoryTypeShouldBeShown(const NewsFeedStory& story) const {
  // The flag affects content stories only. Other types pass.
  return !As<const newsfeed::ContentStory>(&story) || featureFlags->NewsFeedContentTypeEnabled();
}

// Compares milliseconds, because a server may send numbers that are no valid dates.
bool LiveopsNewsController::IsLiveNow(const NewsFeedStory& story) const {
  const std::int64_t now = time->RealServerTimeWithCheatOffsetNow().UnixMilliseconds();
  const bool hasStarted = now >= story.startTimeMsecs || CanSeeFutureNews();
  // The start is included and the end is not: with start 1000 and end 2000, a story is live from
  // 1000 to 1999. A viewer of future news skips the start, but not the end.
  return story.status == newsfeed::NewsFeedStoryStatus::Live && hasStarted && now < story.endTimeMsecs;
}

bool LiveopsNewsController::AreAllMet(const SharedRequirements& storyRequirements) const {
  // A story without requirements passes, because all_of is true for an empty list.
  return std::ranges::all_of(
      storyRequirements, [this](const auto& entry) { return requirements->IsRequirementsMet(entry->requirement()); });
}

// Finds the first campaign item of a requirement. Returns null if there is none, or no
// requirement.
static const config::RequireLocalisedCampaign* CampaignItemOf(const config::RequirementTemplate* requirement) {
  if (!requirement) return nullptr;
  for (const config::RequirementItem& item : requirement->requirements)
    if (const auto* campaign = As<const config::RequireLocalisedCampaign>(&item)) return campaign;
  return nullptr;
}

// Only the last comparison counts.
bool LiveopsNewsController::IsNewsFeedSameCampaignAsPlayer(const SharedRequirements& storyRequirements) const {
  if (!userLocalisedCampaigns->Active()) return true;
  // Remains true if no requirement names a campaign or a location, so such stories suit every
  // player.
  bool isSame = true;
  for (const auto& entry : storyRequirements) {
    const config::RequireLocalisedCampaign* wanted = CampaignItemOf(entry->requirement());
    if (!wanted) continue;
    if (wanted->Campaign()) isSame = wanted->Campaign() == userLocalisedCampaigns->GetCurrentCampaign();
    if (!wanted->BaseLocation.empty()) isSame = wanted->BaseLocation == userLocalisedCampaigns->GetBaseLocation();
    if (!wanted->ActiveLocation.empty()) isSame = wanted->ActiveLocation == userLocalisedCampaigns->GetActiveLocation();
  }
  return isSame;
}

// Sets the two marks that SetNewsFeedStorySeen later clears. They need different prefabs, so a
// story can be new in the feed without a popup.
Ref<LiveopsNewsFeedStoryInfo> LiveopsNewsController::CreateNewsFeedStoryInfo(
    NewsFeedStory& story, SharedRequirements storyRequirements) {
  const Ref<StoryInfo> info = container->Create<StoryInfo>();
  info->Setup(&story, newsRoosters->GenerateTimeNewsWasFirstIntroducedToClient(story));
  info->Requirements = std::move(storyRequirements);
  // Stories without templates are ignored here. The player could never open them, so their badge would remain, and
  // their popup would hide the others.
  const bool isUnseen = !newsRoosters->HasRoosterBeenSeen(&story);
  info->IsNew = isUnseen && info->HasFeedPrefab();
  info->ShouldPopup = isUnseen && story.popup && info->HasPopupPrefab();
  return info;
}

// Returns true if `before` ends inside the quotes of a link tag.
static bool EndsInLinkAddress(std::string_view before) {
  // In <link="a?id= the last quote follows link=, so the result is true. In <link="a">Hi the last
  // quote closes the address, and the text before it ends in a, so the result is false.
  const std::size_t quote = before.rfind('"');
  return quote != std::string_view::npos && before.substr(0, quote).ends_with("link=");
}

static void ReplaceClide(std::string& text, const std::string& clide) {
  constexpr std::string_view kPlaceholder = LiveopsNewsController::CLIDE_REPLACEMENT_STRING;
  // The search continues behind the inserted value, so an id that contains the placeholder cannot
  // cause an endless loop. In "Hi [clide]" with the id "abc", the match is at 3 and the search
  // goes on at 6.
  for (std::size_t at = 0; (at = text.find(kPlaceholder, at)) != std::string::npos;) {
    const std::string value = EndsInLinkAddress(std::string_view(text).substr(0, at)) ? PercentEncoded(clide) : clide;
    text.replace(at, kPlaceholder.size(), value);
    at += value.size();
  }
}

// Changes a copy, because the database is also used for the next player on this device.
void LiveopsNewsController::DoNewsFeedTextReplacements(StoryInfo& info) const {
  const std::string& clide = userBasicInfo->Clide();
  info.Story = DeepCopy(info.Story);
  if (auto* story = As<newsfeed::MultiImageTextStory>(info.Story.get())) ReplaceClide(story->content, clide);
  auto* story = As<newsfeed::ContentStory>(info.Story.get());
  // Stories that were not converted are finished here, as they have no blocks.
  if (!story) return;
  for (newsfeed::BaseNewsFeedStoryContent& block : story->bodyContent) {
    if (auto* text = As<newsfeed::TextNewsFeedStoryContent>(&block)) {
      ReplaceClide(text->text, clide);
    } else if (auto* action = As<newsfeed::ActionButtonNewsFeedStoryContent>(&block)) {
      ReplaceClide(action->buttonText, clide);
    } else if (auto* link = As<newsfeed::URLButtonStoryContent>(&block)) {
      ReplaceClide(link->buttonText, clide);
      // This field is a bare address without a link tag, so ReplaceClide would not encode the id
      // by itself. The button's text above gets the plain id.
      ReplaceClide(link->url, PercentEncoded(clide));
    }
  }
}

void LiveopsNewsController::SetNewsFeedStorySeen(StoryInfo& info) {
  if (!info.IsValid()) return;
  // Recorded in the roosters as well as in the entry, because the next refresh creates new entries
  // and asks the roosters again. No NewsContentChanged is sent from here.
  newsRoosters->SetRoosterSeen(info);
  info.IsNew = false;
  info.ShouldPopup = false;
  CountNewStories();
}

// Searches from the end of the sorted list. The list holds the entry and RefreshNews replaces the
// list, so callers should not keep the pointer.
LiveopsNewsFeedStoryInfo* LiveopsNewsController::GetNewsFeedToPopup() const {
  const auto last =
      std::find_if(activeNewsFeed.rbegin(), activeNewsFeed.rend(), [](const auto& info) { return info->ShouldPopup; });
  return last == activeNewsFeed.rend() ? nullptr : last->get();
}

bool LiveopsNewsController::ShouldShowNewsFeedHudWidget() const { return featureFlags->NewsFeedHudWidgetEnabled(); }

LiveopsNewsFeedStoryInfo* LiveopsNewsController::GetNewsFeedForPlaySongScreenWidget() const {
  if (!gameConfig->NewsFeedConfig) return nullptr;
  // The order of the config decides, not that of the feed: if the config names A then B and the
  // feed holds B then A, the result is A. Null elements are skipped.
  for (const config::NewsFeedHudElementTemplate* element : gameConfig->NewsFeedConfig->NewsFeedsToShowOnHUD()) {
    for (const Ref<StoryInfo>& info : activeNewsFeed)
      if (element && info->Story->id == element->NewsFeedId) return info.get();
  }
  return nullptr;
}

// Returns the first config element for this story, whether or not the story is visible now. Null
// means that the config has none.
config::NewsFeedHudElementTemplate* LiveopsNewsController::GetHudElementsForNewsStoryId(
    const DrovikGuid& newsFeedStoryId) const {
  if (!gameConfig->NewsFeedConfig) return nullptr;
  for (config::NewsFeedHudElementTemplate* element : gameConfig->NewsFeedConfig->NewsFeedsToShowOnHUD())
    if (element && element->NewsFeedId == newsFeedStoryId) return element;
  return nullptr;
}

}  // namespace lumaro
