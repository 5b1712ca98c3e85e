#include "logic/rules/VexorHeaderProcessor.h"

#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/VexorEnvironment.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserRandoms.h"
#include "logic/rules/VexorGameSetup.h"
#include "model/config/common.h"

namespace lumaro::logic {

VexorResult VexorHeaderProcessor::OnAfterClientExecuteAudit(Header* header, VexorCmdAudit& audit) {
  audit.cmdHeader = ApplyAfterHeader(header);
  return VexorResult::CreateSuccess();
}
VexorResult VexorHeaderProcessor::OnBeforeClientExecuteRequest(Header* header, VexorRpcRequest& request) {
  request.cmdHeader = ApplyAfterHeader(header);
  return VexorResult::CreateSuccess();
}

Ptr<VexorHeaderProcessor::Header> VexorHeaderProcessor::ApplyAfterHeader(Header* given) const {
  Ptr<Header> header = given ? given : New<Header>(gameConfig->Root());
  if (header->numSongs != 0) return header;  // the command runs again, and its header is compared with the first run
  auto songs = beatmaps->PopulateValidationNumbers();
  header->softCurrency = currencies->ActualSoftCurrencyAmount();
  header->hardCurrency = currencies->ActualHardCurrencyAmount();
  header->randomSeeds = userRandoms->GetCombinedSeedForValidation();
  header->numSongs = songs.NumOwnedSongs;
  header->totalSongScore = songs.TotalSongScore;
  header->set_lastUnlockedSong(songs.LastSong);
  return header;
}

VexorResult VexorHeaderProcessor::ValidateAfterHeader(const Header* header) const {
  if (!gameConfig->Config || !gameConfig->Config->headerValidationsEnabled || !gameSetup->HeaderValidationsEnabled)
    return {};
  if (!header) return VexorResult::CreateFail(ErrorCodes::NoCmdHeader, "No MetaCmdHeader in rpc/audit.");

  const char* side = VexorEnvironment::IsInServerBuild() ? "Ours (server):" : "Ours (client):";
  auto differ = [&](int code, const char* name, const auto& ours, const auto& theirs, std::string_view hint = {}) {
    return VexorResult::CreateFail(code, Concat(name, ": ", side, ours, " Theirs: ", theirs, hint));
  };
  if (int ours = currencies->ActualSoftCurrencyAmount(); ours != header->softCurrency)
    return differ(ErrorCodes::SoftCurrencyOutOfSync, "SoftCurrencyOutOfSync", ours, header->softCurrency);
  if (int ours = currencies->ActualHardCurrencyAmount(); ours != header->hardCurrency)
    return differ(ErrorCodes::HardCurrencyOutOfSync, "HardCurrencyOutOfSync", ours, header->hardCurrency);
  if (std::int64_t ours = userRandoms->GetCombinedSeedForValidation(); ours != header->randomSeeds)
    return differ(ErrorCodes::RandomSeedsOutOfSync, "RandomSeedsOutOfSync", ours, header->randomSeeds,
                  Concat(". Possible problem seed: ", UserRandoms::GetProblemSeed(ours, header->randomSeeds)));
  auto songs = beatmaps->PopulateValidationNumbers();
  if (songs.NumOwnedSongs != header->numSongs)
    return differ(
        ErrorCodes::NumOfUnlockedSongsOutOfSync, "NumOfUnlockedSongsOutOfSync", songs.NumOwnedSongs, header->numSongs);
  if (songs.TotalSongScore != header->totalSongScore)
    return differ(
        ErrorCodes::TotalSongsScoreOutOfSync, "TotalSongsScoreOutOfSync", songs.TotalSongScore, header->totalSongScore);
  if (const BeatmapTemplate* theirs = header->lastUnlockedSong(); theirs && theirs != songs.LastSong)
    return differ(ErrorCodes::LastUnlockedSongOutOfSync, "LastUnlockedSongOutOfSync",
                  songs.LastSong ? songs.LastSong->idLabel : "", theirs->idLabel);
  return VexorResult::CreateSuccess();
}

}  // namespace lumaro::logic
