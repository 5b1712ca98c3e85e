#include "Social.h"

#include "Leaderboard.h"
#include "MusicCatalogue.h"
#include "ScoreCheck.h"
#include "Secrets.h"
#include "core/text/CharUtils.h"
#include "model/vantor.commands/friends.h"
#include "model/vantor.commands/session.h"
#include "model/vantor.model.h"
#include "model/vantor.model/social.h"

namespace lumaro::server {

using namespace commands;
using namespace vantor::notifications;

namespace {

constexpr std::size_t kMostFound = 50;

bool AreFriends(const Player& a, const Player& b) { return a.likes.contains(b.clide) && b.likes.contains(a.clide); }

void AddResult(Leaderboard_Resp& answer, const Leaderboard::Entry& entry) {
  auto result = New<model::ClideAndScoreTO>();
  result->player = entry.player->clide;
  result->score = entry.score;
  answer.results.Add(result);
}

void AddResult(LeaderboardWithViews_Resp& answer, const Leaderboard::Entry& entry) {
  auto result = New<model::PlayerAndScoreTO>();
  result->player = entry.player->View();
  result->score = entry.score;
  answer.results.Add(result);
}

// Sends a challenge, or shares a score.
template <class Kind, class Request>
Ptr<Kind> NewsOf(const Request& request, const Player& sender) {
  CheckScore(request.score.get(), request.beatmap());
  auto news = New<Kind>();
  news->id = RandomText(8);
  news->player = sender.View();
  news->sendingClide = sender.clide;
  news->beatmap_id = request.beatmap_id;
  news->emoji_id = request.emoji_id;
  news->score = request.score;
  return news;
}

}  // namespace

Social::Social(Players& players, Topics& topics, MusicCatalogue& music)
    : BatchService(RpcType_info), players(players), topics(topics), music(music) {
  On(RpcType::Friends, &Social::Friends);
  On(RpcType::AddFriend, &Social::AddFriend);
  On(RpcType::RemoveFriend, &Social::RemoveFriend);
  On(RpcType::FriendViews, &Social::Views);
  On(RpcType::SearchPlayersByName, &Social::Search);
  On(RpcType::Leaderboard, &Social::Board<Leaderboard_Req, Leaderboard_Resp>);
  On(RpcType::LeaderboardWithViews, &Social::Board<LeaderboardWithViews_Req, LeaderboardWithViews_Resp>);
  On(RpcType::Nudge, &Social::Nudge);
  On(RpcType::Share, &Social::Share);
  On(RpcType::GetMusicKitDeveloperToken, &Social::MusicDeveloperToken);
  On(RpcType::GetMusicKitAuthentication, &Social::MusicToken);
  On(RpcType::GetGooglePlayGroupingPersona, &Social::GroupingPersona);
  On(RpcType::SetGooglePlayGroupingToken, &Social::KeepGroupingToken);
}

// ---- Friends

Ptr<Friends_Resp> Social::Friends(const Friends_Req&, Batch& batch) {
  auto answer = New<Friends_Resp>();
  answer->errorCode = std::exchange(nextError, 0);
  if (answer->errorCode != 0) return answer;
  for (const auto& [clide, other] : players.All()) {
    const bool liked = batch.player.likes.contains(clide), likesUs = other.likes.contains(batch.player.clide);
    if (liked || likesUs)
      (liked && likesUs ? answer->friends : liked ? answer->desiredFriends : answer->incomingFriends).push_back(clide);
  }
  return answer;
}

Ptr<AddFriend_Resp> Social::AddFriend(const AddFriend_Req& request, Batch& batch) {
  const Player* other = players.Find(request.clide);
  auto answer = New<AddFriend_Resp>();
  if (!other || other->clide == batch.player.clide) return answer;
  const bool isNew = batch.player.likes.insert(other->clide).second, accepts = AreFriends(batch.player, *other);
  answer->result = accepts ? AddFriendResult::NowFriends : AddFriendResult::FriendshipRequested;
  if (!isNew) return answer;
  TellOfFriend(other->clide, batch.player,
               accepts ? UpdateFriendStatusType::Accepted : UpdateFriendStatusType::RequestReceived, batch);
  TellOfFriend(batch.player.clide, *other,
               accepts ? UpdateFriendStatusType::Accepted : UpdateFriendStatusType::RequestSent, batch);
  return answer;
}

// Also declines a friend request, or withdraws one.
void Social::RemoveFriend(const RemoveFriend_Req& request, Batch& batch) {
  const Player* other = players.Find(request.clide);
  if (!other) return;
  const bool liked = batch.player.likes.erase(other->clide) > 0;
  if (!liked && !other->likes.contains(batch.player.clide)) return;
  batch.afterwards.push_back([this, clide = other->clide, own = batch.player.clide] {
    players.Change(clide, [&](Player& them) { them.likes.erase(own); });
  });
  const auto status = liked ? UpdateFriendStatusType::Removed : UpdateFriendStatusType::Rejected;
  TellOfFriend(other->clide, batch.player, status, batch);
  TellOfFriend(batch.player.clide, *other, status, batch);
}

Ptr<FriendViews_Resp> Social::Views(const FriendViews_Req& request, Batch&) {
  auto answer = New<FriendViews_Resp>();
  for (const std::string& clide : request.clides) {
    if (const Player* player = players.Find(clide)) answer->views.Add(player->View());
    else answer->invalidClides.push_back(clide);
  }
  return answer;
}

// Finds players by the beginning of "name#number".
Ptr<SearchPlayersByName_Resp> Social::Search(const SearchPlayersByName_Req& request, Batch& batch) {
  auto answer = New<SearchPlayersByName_Resp>();
  for (const auto& [clide, player] : players.All()) {
    const Ptr<model::PlayerTO> view = player.View();
    if (clide == batch.player.clide || view->name.empty() || answer->players.size() == kMostFound) continue;
    if (ToLower(Concat(view->name, "#", view->nameUid)).starts_with(ToLower(request.name))) answer->players.Add(view);
  }
  return answer;
}

// ---- The store's grouping service

Ptr<GetGooglePlayGroupingPersona_Resp> Social::GroupingPersona(const GetGooglePlayGroupingPersona_Req&, Batch& batch) {
  auto answer = New<GetGooglePlayGroupingPersona_Resp>();
  answer->persona = Fingerprint("persona:" + batch.player.clide);
  return answer;
}

void Social::KeepGroupingToken(const SetGooglePlayGroupingToken_Req& request, Batch& batch) {
  batch.player.groupingToken = Fingerprint(request.token);
}

// ---- Scores

template <class Request, class Answer>
Ptr<Answer> Social::Board(const Request& request, Batch& batch) {
  const Leaderboard board(players, request.leaderboardName, [&](const Player& other) {
    return !request.friendsOnly || other.clide == batch.player.clide || AreFriends(other, batch.player);
  });
  auto answer = New<Answer>();
  for (std::size_t i = request.startIndex; i < board.entries.size() && std::ssize(answer->results) < request.count; ++i)
    AddResult(*answer, board.entries[i]);
  answer->playerLeaderboardInfo = board.PlaceOf(batch.player.clide);
  return answer;
}

// If the receiver is no longer a friend, nothing is sent. That is no error, because the game may not know it yet.
Ptr<Nudge_Resp> Social::Nudge(const Nudge_Req& request, Batch& batch) {
  const auto nudge = NewsOf<Nudge_Notification>(request, batch.player);
  nudge->beatmapVersion = request.beatmapVersion;
  if (const Player* other = players.Find(request.clide); other && AreFriends(*other, batch.player))
    topics.PublishAfter(batch, Topics::TopicOf(other->clide), nudge);
  auto answer = New<Nudge_Resp>();
  answer->id = nudge->nudgeId = nudge->id;
  return answer;
}

Ptr<Share_Resp> Social::Share(const Share_Req& request, Batch& batch) {
  const auto share = NewsOf<Share_Notification>(request, batch.player);
  for (const auto& [clide, other] : players.All())
    if (AreFriends(other, batch.player)) topics.PublishAfter(batch, Topics::TopicOf(clide), share);
  auto answer = New<Share_Resp>();
  answer->id = share->shareId = share->id;
  return answer;
}

// ---- The music service

Ptr<GetMusicKitDeveloperToken_Resp> Social::MusicDeveloperToken(const GetMusicKitDeveloperToken_Req&, Batch&) {
  const MusicCatalogue::Token token = music.IssueDeveloperToken();
  auto answer = New<GetMusicKitDeveloperToken_Resp>();
  answer->developerToken = token.text;
  answer->set_expiry(token.expiry);
  return answer;
}

Ptr<GetMusicKitAuthentication_Resp> Social::MusicToken(const GetMusicKitAuthentication_Req&, Batch&) {
  const MusicCatalogue::Token token = music.IssueDeveloperToken();
  auto answer = New<GetMusicKitAuthentication_Resp>();
  answer->token = token.text;
  answer->set_date(token.expiry);
  return answer;
}

// ---- Notifications to other players

void Social::TellOfFriend(const std::string& clide, const Player& about, UpdateFriendStatusType status, Batch& batch) {
  auto update = New<UpdateFriendState_Notification>();
  update->player = about.View();
  update->friendClide = about.clide;
  update->statusType = status;
  topics.PublishAfter(batch, Topics::TopicOf(clide), update);
}

}  // namespace lumaro::server
