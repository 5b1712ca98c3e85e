#include "game/services/social/calls/FriendListCommands.h"

#include "game/services/social/SocialPlayer.h"
#include "game/services/social/SocialPlayers.h"
#include "game/services/social/calls/InventedFriends.h"
#include "game/services/social/calls/SocialResponseErrorHandling.h"

namespace lumaro {

using enum SocialPlayerConnection;

// ---- Loading the list

void LoadAllSocialFriends_Command::Execute(const LoadAllSocialFriendsEvent& event) {
  const bool requesting = !requestsInProgress.empty();
  auto say = [&](const char* what) {
    Logger::LogCh(
        "comms", Concat("LoadAllSocialFriends_Command: ", what, " evt.OnlyIfRequired:", event.OnlyIfRequired,
                        " _players.HasLoadedFriendsOnce:", players->HasLoadedFriendsOnce, " requesting:", requesting));
  };
  if (event.OnlyIfRequired && players->HasLoadedFriendsOnce) {
    say("skipping request as decided not necessary");
    return Answer(event);
  }
  requestsInProgress.push_back(event);
  if (event.OnlyIfRequired && requesting)
    return say("want to skip BUT first request hasn't actually finished yet so waiting");
  Logger::LogCh("comms", "LoadAllSocialFriends_Command: Sending Request");
  loadAllFriendsComms->Dispatch({event.OnlyIfRequired, {this, &LoadAllSocialFriends_Command::AnswerAll}});
}

void LoadAllSocialFriends_Command::AnswerAll() {
  Logger::LogCh("comms", "LoadAllSocialFriends_Command: Request Complete");
  for (const LoadAllSocialFriendsEvent& event : std::exchange(requestsInProgress, {})) Answer(event);
}

void LoadAllSocialFriends_Command::Answer(const LoadAllSocialFriendsEvent& event) {
  if (!event.JustRetrieveClides)
    for (const Ref<SocialPlayer>& player : players->GetAllAnyConnectionPlayers())
      loadSocialPlayerDispatcher->Dispatch({player});
  if (event.Callback) event.Callback();
}

void LoadAllSocialFriends_CommsCommand::Execute(const LoadAllSocialFriendsCommsEvent& event) {
  if (event.OnlyIfRequired && players->HasLoadedFriendsOnce) {
    Logger::LogCh(
        "comms",
        Concat("LoadAllSocialFriends_CommsCommand: skipping request as decided not necessary "
               "evt.OnlyIfRequired:",
               event.OnlyIfRequired, " _players.HasLoadedFriendsOnce:", players->HasLoadedFriendsOnce,
               " finishedResponse:", finishedResponse));
    if (event.Callback) event.Callback();
    return;
  }
  onLoaded = event.Callback;
  finishedResponse = finishedLoad = false;
  SendRequest(New<commands::Friends_Req>());
  runner->StartCoroutine(LoadFriendsOfSignIn());
}

Task<> LoadAllSocialFriends_CommsCommand::LoadFriendsOfSignIn() {
  if (noxSocial) {
    const auto friends = std::make_shared<std::vector<Ref<NoxSocialUser>>>();
    co_await noxSocial->GetFriends(friends, /*loadPictures=*/false);
    for (const Ref<NoxSocialUser>& each : *friends)
      if (SocialPlayer* player = each->clide.empty() ? nullptr : Mark(each->clide, Linked))
        player->AreSocialFriends = true;
  }
  finishedLoad = true;
  AnswerWhenFinished();
}

void LoadAllSocialFriends_CommsCommand::AnswerWhenFinished() {
  if (finishedResponse && finishedLoad && onLoaded) std::exchange(onLoaded, {})();
}

void LoadAllSocialFriends_CommsCommand::PopulateMocked(const commands::Friends_Req&, commands::Friends_Resp& resp) {
  const Ptr<commands::Friends_Resp> lists = inventedFriends->Load();
  resp.friends = lists->friends;
  resp.incomingFriends = lists->incomingFriends;
  resp.desiredFriends = lists->desiredFriends;
}

void LoadAllSocialFriends_CommsCommand::HandleResponse(const commands::Friends_Resp& resp) {
  Logger::LogCh("comms", Concat("LoadAllSocialFriends_CommsCommand.errorCode: ", resp.errorCode));
  if (responseErrorHandling->IsErrorCodeSuccessful(resp.errorCode)) {
    Logger::LogCh("Social", Concat("LoadAllSocialFriends_CommsCommand.friends count: ", resp.friends.size()));
    MarkGameFriends(resp.friends, Linked);
    MarkGameFriends(resp.incomingFriends, TheyRequested);
    MarkGameFriends(resp.desiredFriends, UserRequested);
  } else {
    responseErrorHandling->ShowErrorMessage(resp.errorCode);
  }
  players->HasLoadedFriendsOnce = true;  // also set after an error, so that no screen waits for ever
  finishedResponse = true;
  AnswerWhenFinished();
}

SocialPlayer* LoadAllSocialFriends_CommsCommand::Mark(const std::string& clide, SocialPlayerConnection connection) {
  SocialPlayer& player = players->GetOrCreatePlayer(clide);
  if (players->IsUser(&player)) return nullptr;
  player.ConnectionType = connection;
  return &player;
}

void LoadAllSocialFriends_CommsCommand::MarkGameFriends(
    const std::vector<std::string>& clides, SocialPlayerConnection connection) {
  for (const std::string& clide : clides)
    if (SocialPlayer* player = Mark(clide, connection)) player->AreGameFriends = true;
}

// ---- Changing the list

void AddFriend_Command::Execute(const AddFriendEvent& event) {
  player = event.FriendToAdd;
  if (player->ConnectionType != Linked)
    player->ConnectionType = player->ConnectionType == TheyRequested ? Linked : UserRequested;
  player->AreGameFriends = true;  // otherwise a new friend could not be removed in the same session
  friendListChangedDispatcher->Dispatch({});
  auto request = New<commands::AddFriend_Req>();
  request->clide = player->Clide;
  request->socialSource = event.SocialSource;
  SendRequest(request);
}

void AddFriend_Command::PopulateMocked(const commands::AddFriend_Req&, commands::AddFriend_Resp& resp) {
  resp.result =
      player->ConnectionType == Linked
          ? commands::AddFriendResult::NowFriends
          : commands::AddFriendResult::FriendshipRequested;
  inventedFriends->Set(player->Clide, player->ConnectionType);
}

void AddFriend_Command::HandleResponse(const commands::AddFriend_Resp& resp) {
  // The friend was removed meanwhile.
  if (resp.result != commands::AddFriendResult::NowFriends || player->ConnectionType == NoConnection) return;
  const bool hadAskedToo = std::exchange(player->ConnectionType, Linked) != Linked;
  player->DispatchChanged();
  if (hadAskedToo) friendListChangedDispatcher->Dispatch({});
}

void RemoveFriend_Command::Execute(const RemoveFriendEvent& event) {
  event.FriendToRemove->ConnectionType = NoConnection;
  friendListChangedDispatcher->Dispatch({});
  auto request = New<commands::RemoveFriend_Req>();
  request->clide = event.FriendToRemove->Clide;
  SendRequest(request);
}

void RemoveFriend_Command::PopulateMocked(const commands::RemoveFriend_Req& req, commands::RemoveFriend_Resp&) {
  inventedFriends->Set(req.clide, NoConnection);
}

}  // namespace lumaro
