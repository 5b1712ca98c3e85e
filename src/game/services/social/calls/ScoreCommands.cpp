#include "game/services/social/calls/ScoreCommands.h"

#include "data/ProtoInput.h"
#include "game/config/DeveloperSettings.h"
#include "game/services/social/SocialPlayers.h"
#include "game/services/social/boards/LeaderboardDataEntry.h"
#include "game/services/social/calls/InventedFriends.h"
#include "game/services/social/calls/InventedScores.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "model/config/beatmaps.h"
#include "model/vantor.model.h"
#include "model/vantor.model/social.h"

namespace lumaro {

void NudgeFriend_Command::Execute(const NudgeFriendEvent& event) {
  auto request = New<commands::Nudge_Req>(event.Beatmap->Root());
  request->clide = event.Target->Clide;
  request->set_beatmap(event.Beatmap.get());
  request->beatmapVersion = logic::GetVersion(event.Beatmap.get());
  request->score = event.ScoreToBeat;
  request->set_emoji(event.Emote.get());
  SendRequest(request);
  friendNudgeSentDispatcher->Dispatch({event.Target});
}

void FriendShare_Command::Execute(const FriendShareEvent& event) {
  auto request = New<commands::Share_Req>(event.Beatmap->Root());
  request->set_beatmap(event.Beatmap.get());
  request->score = event.Score;
  SendRequest(request);
  friendScoreShareSentDispatcher->Dispatch({});
}

// ---- Boards

template <class TEvent, class TReq, class TResp>
void LeaderboardCommand<TEvent, TReq, TResp>::Ask(const TEvent& event, int startIndex, int count) {
  if (!event.ResultCallback) return;
  evt = event;
  auto request = New<TReq>();
  request->leaderboardName = event.Leaderboard.LeaderboardName;
  request->friendsOnly = event.Leaderboard.FriendsOnly;
  request->startIndex = startIndex;
  request->count = count;
  request->grellwickIdFriendClides = social->GetAllSocialFriendClides();
  this->SendRequest(request);
}

template <class TEvent, class TReq, class TResp>
void LeaderboardCommand<TEvent, TReq, TResp>::HandleResponse(const TResp&) {
  if (developerSettings->DebugSettings_FakeLeaderboardError.Value()) {
    this->Response->results.Clear();
    this->Response->isError = true;
  }
  evt.ResultCallback(this->Response);
}

template class LeaderboardCommand<GetLeaderboardEvent, commands::Leaderboard_Req, commands::Leaderboard_Resp>;
template class LeaderboardCommand<GetLeaderboardWithViewsEvent, commands::LeaderboardWithViews_Req,
                                  commands::LeaderboardWithViews_Resp>;

void GetLeaderboard_Command::Execute(const GetLeaderboardEvent& event) { Ask(event, /*startIndex=*/0, /*count=*/1000); }
void GetLeaderboardWithViews_Command::Execute(const GetLeaderboardWithViewsEvent& event) {
  Ask(event, event.StartIndex, event.Count);
}

// ---- Without a server

void GetLeaderboard_Command::PopulateMocked(const commands::Leaderboard_Req& req, commands::Leaderboard_Resp& resp) {
  const Ptr<commands::Friends_Resp> lists = inventedFriends->Load();
  for (const std::string& clide : lists->friends) {
    auto entry = New<model::ClideAndScoreTO>();
    entry->player = clide;
    entry->score = InventedScores::ScoreOfFriend(clide, evt.Leaderboard);
    resp.results.Add(entry);
  }
}

void GetLeaderboardWithViews_Command::PopulateMocked(
    const commands::LeaderboardWithViews_Req& req, commands::LeaderboardWithViews_Resp& resp) {
  if (evt.Leaderboard.DoNotAddMockData) return;
  if (!req.friendsOnly) return PopulateLeague(req, resp);
  if (evt.StartIndex > 0) return;  // all friends are on the first page
  const Ptr<commands::Friends_Resp> lists = inventedFriends->Load();
  for (const std::string& clide : lists->friends)
    Add(resp, social->CreateMockPlayer(clide), InventedScores::ScoreOfFriend(clide, evt.Leaderboard));
}

// The player stands among the invented ones, at the place of their own score.
void GetLeaderboardWithViews_Command::PopulateLeague(
    const commands::LeaderboardWithViews_Req& req, commands::LeaderboardWithViews_Resp& resp) {
  using InventedScores::kLeaguePlayers, InventedScores::ScoreInLeague;
  const int ownScore = OwnScoreOn(evt.Leaderboard, *beatmaps);
  int ownPlace = ownScore > 0 ? 0 : kLeaguePlayers;
  while (ownPlace < kLeaguePlayers && ScoreInLeague(ownPlace, evt.Leaderboard) >= ownScore) ++ownPlace;

  const int places = ownScore > 0 ? kLeaguePlayers + 1 : kLeaguePlayers;
  const int end = std::min(places, evt.StartIndex + (req.count == 0 ? 50 : req.count));
  for (int place = evt.StartIndex; place < end; ++place) {
    if (place == ownPlace) {
      Add(resp, DeepCopy(*social->User().Data()), ownScore);
      continue;
    }
    const int invented = place > ownPlace ? place - 1 : place;
    const int score = ScoreInLeague(invented, evt.Leaderboard);
    const Ptr<model::PlayerTO> player = social->CreateMockPlayer(Concat("league", invented));
    player->totalStars = 1 + score / InventedScores::kPointsForAStar;
    Add(resp, player, score);
  }
  if (ownScore < 1) return;
  resp.playerLeaderboardInfo = New<model::PlayerLeaderboardInfoTO>();
  resp.playerLeaderboardInfo->score = ownScore;
  resp.playerLeaderboardInfo->position = ownPlace + 1;
  resp.playerLeaderboardInfo->percentile = 100 * (ownPlace + 1) / places;
}

void GetLeaderboardWithViews_Command::Add(
    commands::LeaderboardWithViews_Resp& resp, const Ptr<model::PlayerTO>& player, int score) {
  auto entry = New<model::PlayerAndScoreTO>();
  entry->player = player;
  entry->score = score;
  resp.results.Add(entry);
}

}  // namespace lumaro
