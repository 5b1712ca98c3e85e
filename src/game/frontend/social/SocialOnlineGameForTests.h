#pragma once
#include "game/app/lifecycle/RestartEvent.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/frontend/profile/naming/CreateProfileScreenController.h"
#include "game/robot/OnlineGameForTests.h"
#include "game/services/login/providers/VorlaProvider.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/social/SocialPlayers.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/friends/LeaderboardNaming.h"
#include "model/vantor.commands/friends.h"
#include "model/vantor.commands/session.h"
#include "model/vantor.model.h"
#include "net/testing/OtherPlayer.h"

namespace lumaro {

// The player has chosen a name. Otherwise the game asks for one before the first friend request.
template <class Game> class WithName : public Game {
 protected:
  void SetUp() override {
    Game::SetUp();
    this->template Ask<CreateProfileScreenController>().ProfileSetupComplete("Mia", Callback<bool>([](bool) {}));
    this->Wait(1);
  }
};

// Starts the complete game with the local server. The other players are real accounts of that server.
class SocialTest : public OnlineGameTest {
 protected:
  // Returns another player, and creates the account the first time. `values` are passed to the server's control
  // "player".
  net::OtherPlayer& Other(const std::string& name, const std::string& values = "") {
    std::unique_ptr<net::OtherPlayer>& other = others[name];
    const bool isNew = !other;
    if (isNew) other = std::make_unique<net::OtherPlayer>(server->Port());
    if (isNew || !values.empty()) server->Control(Concat("player?clide=", other->Clide(), "&name=", name, values));
    return *other;
  }
  SocialPlayer& Player(const std::string& name) { return Ask<SocialPlayers>().GetOrCreatePlayer(Other(name).Clide()); }

  // Sends the request that the other player's game would send.
  void AsksToBeFriends(const std::string& name) {
    auto request = New<commands::AddFriend_Req>();
    request->clide = OwnClide();
    Other(name).Call("readonlygameservice", commands::RpcType::AddFriend, *request);
    AwaitConnection(name, SocialPlayerConnection::TheyRequested);
  }
  void TheyAreFriends(const std::string& name) {
    AsksToBeFriends(name);
    Ask<Signal<AddFriendEvent>>().Dispatch({&Player(name)});
    Wait(1);
  }
  void EndsFriendship(const std::string& name) {
    auto request = New<commands::RemoveFriend_Req>();
    request->clide = OwnClide();
    Other(name).Call("readonlygameservice", commands::RpcType::RemoveFriend, *request);
    AwaitConnection(name, SocialPlayerConnection::NoConnection);
  }
  void AnswersRequest(const std::string& name) {  // accepts the user's friend request
    auto request = New<commands::AddFriend_Req>();
    request->clide = OwnClide();
    Other(name).Call("readonlygameservice", commands::RpcType::AddFriend, *request);
    AwaitConnection(name, SocialPlayerConnection::Linked);
  }
  void Brags(const std::string& name, BeatmapTemplate* song, int score, int versionsBehind = 0) {
    BragsTo(OwnClide(), name, song, score, versionsBehind);
  }
  void BragsTo(const std::string& clide, const std::string& name, BeatmapTemplate* song, int score,
               int versionsBehind = 0) {
    auto request = New<commands::Nudge_Req>(song->Root());
    request->clide = clide;
    request->set_beatmap(song);
    request->beatmapVersion = logic::GetVersion(song) - versionsBehind;
    request->emoji_id = Ask<logic::UserEmojis>().OwnedIds().at(0);
    request->score = logic::BeatmapScoreExtensions::CreateFromAbsoluteScore(
        score, logic::GetDifficulty(song), Ask<config::GameConfig>());
    Other(name).Call("readonlygameservice", commands::RpcType::Nudge, *request);
    Wait(1);
  }

  // Gives the user's friends these scores on the home screen's song.
  void FriendsHaveScored(const std::vector<std::pair<std::string, int>>& scores) {
    for (const auto& [name, score] : scores)
      Other(name, Concat("&friend=", OwnClide(), "&board=", BoardOf(*Song()), "&score=", score));
    Ask<PlaySongScreenController>().SetSong(Song(), SongSelectSourceType::SongCollection);
    Wait(2);
  }

  // Ends the session, and starts one with another account on this device. An empty string creates a new account.
  // Returns the previous account.
  std::string PlayAs(const std::string& account) {
    const std::string before = VorlaProvider::Vorla();
    VorlaProvider::SetVorla(account);
    Restart();
    return before;
  }

  std::string BoardOf(BeatmapTemplate& song) {
    return Ask<logic::LeaderboardNaming>().GetBeatmapLeaderboardInfo(song, /*friendsOnly=*/true).LeaderboardName;
  }
  Ptr<BeatmapTemplate> Song() { return Ask<PlaySongScreenModel>().CurrentBeatmapTemplate(); }
  std::string OwnClide() { return Ask<SocialPlayers>().User().Clide; }

 private:
  void AwaitConnection(const std::string& name, SocialPlayerConnection connection) {
    EXPECT_TRUE(Until([&] { return Player(name).ConnectionType == connection; })) << name;
    Wait(0.5f);
  }

  std::map<std::string, std::unique_ptr<net::OtherPlayer>> others;
};

}  // namespace lumaro
