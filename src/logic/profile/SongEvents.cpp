#include "logic/profile/SongEvents.h"

#include "model/vantor.commands/song.h"

namespace lumaro::logic {

config::BeatmapTemplate* SongStartedData::BeatmapTemplate() const { return StartAudit->song(); }
config::BeatmapTemplate* SongCompletedData::BeatmapTemplate() const { return Data->song(); }
const config::BeatmapScore& SongCompletedData::BeatmapScore() const { return *Data->score; }

}  // namespace lumaro::logic
