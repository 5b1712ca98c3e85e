#pragma once
#include "Topics.h"
#include "model/vantor.commands/friends.fwd.h"
#include "model/vantor.commands/session.fwd.h"
#include "model/vantor.notifications.h"

namespace lumaro::server {

class MusicCatalogue;

// The game service for friends, searches, leaderboards and challenges among the players of this server, and for the
// tokens of the music service. It never changes a profile.
class Social final : public BatchService {
 public:
  Social(Players& players, Topics& topics, MusicCatalogue& music);

  std::uint32_t nextError = 0;  // the answer to the next request for the list of friends

 private:
  Ptr<commands::Friends_Resp> Friends(const commands::Friends_Req& request, Batch& batch);
  Ptr<commands::AddFriend_Resp> AddFriend(const commands::AddFriend_Req& request, Batch& batch);
  void RemoveFriend(const commands::RemoveFriend_Req& request, Batch& batch);
  Ptr<commands::FriendViews_Resp> Views(const commands::FriendViews_Req& request, Batch& batch);
  Ptr<commands::SearchPlayersByName_Resp> Search(const commands::SearchPlayersByName_Req& request, Batch& batch);
  template <class Request, class Answer> Ptr<Answer> Board(const Request& request, Batch& batch);
  Ptr<commands::Nudge_Resp> Nudge(const commands::Nudge_Req& request, Batch& batch);
  Ptr<commands::Share_Resp> Share(const commands::Share_Req& request, Batch& batch);
  Ptr<commands::GetMusicKitDeveloperToken_Resp> MusicDeveloperToken(
      const commands::GetMusicKitDeveloperToken_Req&, Batch&);
  Ptr<commands::GetMusicKitAuthentication_Resp> MusicToken(const commands::GetMusicKitAuthentication_Req&, Batch&);
  Ptr<commands::GetGooglePlayGroupingPersona_Resp> GroupingPersona(
      const commands::GetGooglePlayGroupingPersona_Req& request, Batch& batch);
  void KeepGroupingToken(const commands::SetGooglePlayGroupingToken_Req& request, Batch& batch);

  void TellOfFriend(const std::string& clide, const Player& about, vantor::notifications::UpdateFriendStatusType status,
                    Batch& batch);

  Players& players;
  Topics& topics;
  MusicCatalogue& music;
};

}  // namespace lumaro::server
