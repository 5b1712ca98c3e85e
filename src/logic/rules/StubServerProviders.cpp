#include "logic/rules/StubServerProviders.h"

#include "model/vantor.model/social.h"

namespace lumaro::logic {

static constexpr int kStubPosition = 1234;

void StubShowdownMultiplayerProvider::JoinShowdown(
    const LeaderboardGameRoomSetup& setup, Ptr<commands::ShowdownPlayerEntry> player,
    Callback<ShowdownAnswer> callback) {
  auto room = New<ShowdownTO>(player->Root());
  room->id = "mocked_" + setup.Shard;
  room->set_bucket(setup.BucketInfo.get());
  room->set_endTime(time->Now() + setup.RoomDuration);
  room->players.Add(player);
  Debug_LastGeneratedShowdownTO = room;
  callback({room, ""});
}

void StubShowdownMultiplayerProvider::GetShowdownTO(const std::string&, Callback<ShowdownAnswer> callback) {
  if (ExternalHook) ExternalHook(callback);
  else callback({});
}

void StubGetPlayerProfileProvider::GetProfile(const std::string&, Callback<PublicProfileAnswer> callback) {
  PublicProfileAnswer answer;
  if (SimulateFailure) answer.Error = "StubProfileDataProvider.GetProfile.SimulateFailure";
  else answer.Profile = &*profileTO;
  callback(answer);
}

void StubGetPlayerProfileProvider::GetLeaderboardPosition(
    const std::string&, const std::string&, Callback<PublicProfileAnswer> callback) {
  PublicProfileAnswer answer;
  if (SimulateFailure) {
    answer.Error = "StubProfileDataProvider.GetLeaderboardPosition.SimulateFailure";
  } else {
    answer.Leaderboard = New<model::PlayerLeaderboardInfoTO>(profileTO->Root());
    answer.Leaderboard->position = kStubPosition;
  }
  callback(answer);
}

}  // namespace lumaro::logic
