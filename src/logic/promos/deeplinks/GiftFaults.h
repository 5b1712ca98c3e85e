#pragma once
#include "logic/RuleRecords.h"
#include "model/config/rewards.fwd.h"
#include "model/liveopsdeeplinkrewardconfig.h"

namespace lumaro::logic {

// Returns what is wrong with a gift, which players get through a link. A gift can hold songs, certain boxes, cosmetic
// boxes, and at most one amount of gems and one pass. `testSong` adds the faults of a song. The pack builder also calls
// this, so that a wrong gift does not get into the game. So this uses only records.
using TestGiftSong = std::function<void(const config::BeatmapRewardTemplate& song, std::vector<std::string>& faults)>;
std::vector<std::string> FindGiftFaults(const liveopsdeeplinkrewardconfig::LiveOpsDeeplinkRewardTemplate& gift,
                                        const GameConfig& gameConfig, const TestGiftSong& testSong);

}  // namespace lumaro::logic
