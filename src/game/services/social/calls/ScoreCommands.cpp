#include "game/services/social/calls/ScoreCommands.h"

#include "game/config/DeviceSettings.h"
#include "game/services/social/SocialPlayers.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "model/config/beatmaps.h"
#include "model/vantor.model.h"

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
  if (deviceSettings->DebugSettings_FakeLeaderboardError.Value()) {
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

void GetLeaderboard_Command::PopulateMocked(const commands::Leaderboard_Req& req, commands::Leaderboard_Resp& resp) {
  for (int i = 0; i < 50; ++i) {
    auto entry = New<model::ClideAndScoreTO>();
    entry->player = Concat("leaderboard", req.leaderboardName, i, "frn:", req.friendsOnly);
    entry->score = 50000 - 1000 * i;
    resp.results.Add(entry);
  }
}

void GetLeaderboardWithViews_Command::PopulateMocked(
    const commands::LeaderboardWithViews_Req& req, commands::LeaderboardWithViews_Resp& resp) {
  if (evt.Leaderboard.DoNotAddMockData) return;
  const int end = std::min(250, evt.StartIndex + (req.count == 0 ? 50 : req.count));
  for (int position = evt.StartIndex; position < end; ++position) {
    auto entry = New<model::PlayerAndScoreTO>();
    entry->player =
        social->CreateMockPlayer(Concat("leaderboard", req.leaderboardName, "frn:", req.friendsOnly, position));
    entry->score = 500000 - position;
    resp.results.Add(entry);
  }
}

}  // namespace lumaro
