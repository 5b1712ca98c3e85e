// Signals for data about other players. Screens dispatch requests, and listen to the results.
#pragma once
#include "game/services/social/SocialPlayer.h"

namespace lumaro {

// ---- Requests

// Loads names and looks that are neither known nor being loaded.
struct RequestSocialPlayerLoadEvent {
  Ref<SocialPlayer> Player;
};

struct LoadSocialFriendsDataEvent {
  std::vector<std::string> Clides;
  bool LoadAllUnloaded = false;  // ignores the list, and loads all connected players without data
};

struct LoadAllSocialFriendsEvent {
  bool OnlyIfRequired = false;      // does nothing if the list was loaded before
  bool JustRetrieveClides = false;  // does not load names and looks
  core::Callback<> Callback{};
};

// Sends a friend request, or accepts one.
struct AddFriendEvent {
  Ref<SocialPlayer> FriendToAdd;
  std::string SocialSource{};
};

// Also declines a request, or withdraws one.
struct RemoveFriendEvent {
  Ref<SocialPlayer> FriendToRemove;
};

struct SearchPlayersByNameResultsEvent {
  std::string searchTerm;
  std::vector<Ref<SocialPlayer>> results{};
  bool error = false;
};

struct SearchPlayersByNameEvent {
  std::string name;
  Callback<SearchPlayersByNameResultsEvent> CustomCallback{};  // if set, only this callback receives the results
};

// Sends a brag: a challenge to a friend to beat a score.
struct NudgeFriendEvent {
  Ref<SocialPlayer> Target;
  Ptr<BeatmapTemplate> Beatmap;
  Ptr<BeatmapScore> ScoreToBeat;
  Ptr<LiveOpsEmojiTemplate> Emote;
};

// Shares a score with all friends.
struct FriendShareEvent {
  Ptr<BeatmapTemplate> Beatmap;
  Ptr<BeatmapScore> Score;
};

// ---- Results

struct SocialConnectionListChanged {};  // a friend or a friend request was added or removed
struct SocialFeedDisplayListChanged {};
struct InvalidProfileFoundEvent {
  Ref<SocialPlayer> Player;
};
struct FriendNudgeSent {
  Ref<SocialPlayer> Target;
};
struct FriendScoreShareSent {};

}  // namespace lumaro
