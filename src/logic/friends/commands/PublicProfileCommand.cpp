#include "logic/friends/commands/PublicProfileCommand.h"

#include "data/ProtoInput.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/friends/LeaderboardNaming.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "model/vantor.model/cosmetics.h"
#include "model/vantor.model/songs.h"
#include "model/vexor.model.h"

namespace lumaro::logic {

Ptr<MyProfileTO> GetPublicProfile_VexorRpcCmd::GetPublicizableProfile(const MyProfileTO& profile) {
  static constexpr std::size_t kLikedSongs = 10;
  DrovikRoot& root = profile.Root();
  auto shown = New<MyProfileTO>(root);
  if (profile.beatmaps) {
    shown->beatmaps = New<model::BeatmapsTO>(root);
    for (const model::BeatmapTO& song : profile.beatmaps->beatmaps) {
      if (!IsApproved(song.template_())) continue;
      auto copy = New<model::BeatmapTO>(root);
      copy->template_id = song.template_id;
      copy->HighestScore = song.HighestScore;
      copy->HighestGrade_id = song.HighestGrade_id;
      copy->PlayedCount = song.PlayedCount;
      copy->HighestCheckpoint = song.HighestCheckpoint;
      copy->HighestStreak = song.HighestStreak;
      shown->beatmaps->beatmaps.Add(copy);
    }
  }
  if (profile.likedBeatmaps) {
    shown->likedBeatmaps = New<model::LikedBeatmapsTO>(root);
    const auto& liked = profile.likedBeatmaps->likedBeatmaps_id;
    shown->likedBeatmaps->likedBeatmaps_id.assign(
        liked.end() - std::ptrdiff_t(std::min(kLikedSongs, liked.size())), liked.end());
  }
  if (profile.vexorData) {
    shown->vexorData = New<vexor::model::PlayerVexorDataTO>(root);
    shown->vexorData->set_creationTime(profile.vexorData->creationTime());
  }
  if (profile.emojis) shown->emojis = DeepCopy(*profile.emojis);
  if (profile.callingCards) {
    shown->callingCards = New<model::CallingCardsTO>(root);
    for (model::CallingCardTO& card : profile.callingCards->unlockedCallingCards)
      shown->callingCards->unlockedCallingCards.Add(&card);
  }
  auto copyOwned = [&]<class T>(const T* of) {
    if (!of) return;
    auto copy = New<T>(root);
    copy->owned_id = of->owned_id;
    shown->subProfileTOs.Add(copy);
  };
  for (const model::BaseSubProfileTO& part : profile.subProfileTOs) {
    copyOwned(As<const model::PlayerTrackSkinsTO>(&part));
    copyOwned(As<const model::PlayerProfileIconsTO>(&part));
  }
  return shown;
}

void GetPublicProfile_VexorRpcCmd::GenerateResponseOnServer(
    const commands::GetPublicProfile_VexorRpcReq& request, ResponseCallback callback) {
  auto response = New<commands::GetPublicProfile_VexorRpcResp>(request.Root());
  profiles->GetProfile(
      request.clide, {this, [this, clide = request.clide, response, callback](const PublicProfileAnswer& answer) {
                        if (!answer.Error.empty())
                          Logger::Error(ErrorCodes::FailedToGetPlayerProfile,
                                        "GetPublicProfile_VexorRpcCmd: FailedToGetPlayerProfile:", answer.Error);
                        if (!answer.Profile) return callback(VexorResponseResult::CreateResponse(response));
                        response->profile = GetPublicizableProfile(*answer.Profile);
                        AddLeaderboard(clide, config::BeatmapVariantType::Regular, response, callback);
                      }});
}

// First the leaderboard for regular songs, then the one for deluxe songs.
void GetPublicProfile_VexorRpcCmd::AddLeaderboard(
    const std::string& clide, config::BeatmapVariantType type, Ptr<commands::GetPublicProfile_VexorRpcResp> response,
    ResponseCallback callback) {
  profiles->GetLeaderboardPosition(
      clide, leaderboards->GetGlobalLeaderboardName(type),
      {this, [this, clide, type, response, callback](const PublicProfileAnswer& answer) {
         bool isFirst = type == config::BeatmapVariantType::Regular, isFine = answer.Error.empty();
         if (!isFine)
           Logger::Error(ErrorCodes::FailedToGetPlayerProfile,
                         "GetPublicProfile_VexorRpcCmd: FailedToGetLeaderboardPosition:", answer.Error);
         (isFirst ? response->leaderboardInfo : response->deluxeLeaderboardInfo) = answer.Leaderboard;
         if (isFirst && isFine) AddLeaderboard(clide, config::BeatmapVariantType::Promode, response, callback);
         else callback(VexorResponseResult::CreateResponse(response));
       }});
}

VexorResult GetPublicProfile_VexorRpcCmd::ExecuteResponseOnBoth(
    const commands::GetPublicProfile_VexorRpcReq&, const commands::GetPublicProfile_VexorRpcResp& response) {
  events->Dispatch(response);
  return VexorResult::CreateSuccess();
}

}  // namespace lumaro::logic
