#include "game/services/social/calls/PlayerCommands.h"

#include "core/text/CharUtils.h"
#include "game/services/comms/VexorToRpcExecuter.h"
#include "game/services/social/SocialPlayer.h"
#include "game/services/social/SocialPlayers.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/SongEvents.h"
#include "model/vantor.model.h"
#include "model/vantor.model/social.h"

namespace lumaro {

void LoadSocialFriendsData_Command::Execute(const LoadSocialFriendsDataEvent& event) {
  auto request = New<commands::FriendViews_Req>();
  if (event.LoadAllUnloaded) {
    for (const Ref<SocialPlayer>& player : players->GetAllAnyConnectionPlayers())
      if (!player->HasLoaded()) request->clides.push_back(player->Clide);
  } else {
    request->clides = event.Clides;
  }
  if (!request->clides.empty()) SendRequest(request);
}

void LoadSocialFriendsData_Command::PopulateMocked(
    const commands::FriendViews_Req& req, commands::FriendViews_Resp& resp) {
  for (const std::string& clide : req.clides) resp.views.Add(players->CreateMockPlayer(clide));
}

void LoadSocialFriendsData_Command::HandleResponse(const commands::FriendViews_Resp& resp) {
  for (model::PlayerTO& view : resp.views)
    if (SocialPlayer& player = players->UpdateOrCreatePlayer(&view); player.IsInvalid())
      invalidProfileFoundDispatcher->Dispatch({&player});
  for (const std::string& clide : resp.invalidClides) {
    SocialPlayer& player = players->GetOrCreatePlayer(clide);
    if (player.HasLoaded()) continue;
    player.MarkInvalid();
    invalidProfileFoundDispatcher->Dispatch({&player});
  }
}

void SearchPlayersByName_Command::Execute(const SearchPlayersByNameEvent& event) {
  searchEvent = event;
  Logger::InfoCh("comms", Concat("SearchPlayersByName_Req.name: ", event.name));
  auto request = New<commands::SearchPlayersByName_Req>();
  request->name = event.name;
  SendRequest(request);
}

void SearchPlayersByName_Command::PopulateMocked(
    const commands::SearchPlayersByName_Req& req, commands::SearchPlayersByName_Resp& resp) {
  auto addIfMeant = [&](const Ptr<model::PlayerTO>& player) {
    if (ToLower(Concat(player->name, "#", player->nameUid)).starts_with(ToLower(req.name))) resp.players.Add(player);
  };
  for (const Ref<SocialPlayer>& known : players->GetAllAnyConnectionPlayers())
    addIfMeant(players->CreateMockPlayer(known->Clide));
  // Names are not unique. The number behind the name tells these players apart.
  std::string name = req.name.substr(0, req.name.find('#'));
  if (name.empty()) return;
  name[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(name[0])));
  for (int i = 0; i < 3; ++i) {
    const std::string clide = Concat(SocialPlayers::kFoundByName, name, i);
    const SocialPlayer* known = players->GetPlayer(clide);
    const bool isListed = known && known->ConnectionType != SocialPlayerConnection::NoConnection;
    if (!isListed) addIfMeant(players->CreateMockPlayer(clide));
  }
}

void SearchPlayersByName_Command::HandleResponse(const commands::SearchPlayersByName_Resp& resp) {
  Logger::LogCh("comms", Concat("SearchPlayersByName_Resp name: ", searchEvent.name,
                                " resp.players.Length: ", resp.players.size(), ", isError = ", resp.isError));
  SearchPlayersByNameResultsEvent found{.searchTerm = searchEvent.name, .error = resp.isError};
  for (model::PlayerTO& record : resp.players) found.results.push_back(&players->UpdateOrCreatePlayer(&record));
  if (searchEvent.CustomCallback) searchEvent.CustomCallback(found);
  else searchResult->Dispatch(found);
}

Task<> NameChangedPostProcess_Command::AskAfterTheCommand() {
  co_await NextFrame();
  if (executer) executer->Executed.Dispatch();
  SendRequest(New<commands::GetNameUid_Req>());
}

void NameChangedPostProcess_Command::HandleResponse(const commands::GetNameUid_Resp& resp) {
  profile->nameUidNeedsSync = false;
  profile->nameUid = resp.nameUid;
  vexorClient->ForceSave();
  basicProfileChanged->Dispatch({});
}

}  // namespace lumaro
