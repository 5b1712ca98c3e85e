// What screens ask of the server about other players, and what they hear back. Each is a signal of the session.
#pragma once
#include "game/services/social/SocialPlayer.h"

namespace lumaro {

// ---- Asked

// name and looks, unless they are known or on their way
struct RequestSocialPlayerLoadEvent {
  Ref<SocialPlayer> Player;
};

struct LoadSocialFriendsDataEvent {
  std::vector<std::string> Clides;
  bool LoadAllUnloaded = false;  // instead of these: all connected players who lack their data
};

struct LoadAllSocialFriendsEvent {
  bool OnlyIfRequired = false;      // not when the list has come before
  bool JustRetrieveClides = false;  // without asking for names and looks
  core::Callback<> Callback{};
};

// Asks to be friends, or accepts.
struct AddFriendEvent {
  Ref<SocialPlayer> FriendToAdd;
  std::string SocialSource{};
};

// also declines a request, and takes one back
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
  Callback<SearchPlayersByNameResultsEvent> CustomCallback{};  // with one, nobody else hears the results
};

// A brag: dares a friend to beat a score.
struct NudgeFriendEvent {
  Ref<SocialPlayer> Target;
  Ptr<BeatmapTemplate> Beatmap;
  Ptr<BeatmapScore> ScoreToBeat;
  Ptr<LiveOpsEmojiTemplate> Emote;
};

// Shows a score to all friends.
struct FriendShareEvent {
  Ptr<BeatmapTemplate> Beatmap;
  Ptr<BeatmapScore> Score;
};

// ---- Told

struct SocialConnectionListChanged {};  // somebody has become a friend, has asked to, or is none any more
struct SocialFeedDisplayListChanged {};
struct InvalidProfileFoundEvent {
  Ref<SocialPlayer> Player;
};
struct FriendNudgeSent {
  Ref<SocialPlayer> Target;
};
struct FriendScoreShareSent {};

}  // namespace lumaro
