// Declares the records for players and their scores. To read a record, include its own header.
#pragma once
#include "data/List.h"
#include "model/config/beatmaps.fwd.h"
#include "model/config/cosmetics.fwd.h"
#include "model/liveopsemojiconfig.fwd.h"
#include "model/liveopsprofileiconconfig.fwd.h"
#include "model/liveopstrackskinconfig.fwd.h"

namespace lumaro {

namespace commands = vantor::commands;
namespace model = vantor::model;

using config::BeatmapScore;
using config::BeatmapTemplate;
using config::CallingCardTemplate;
using liveopsemojiconfig::LiveOpsEmojiTemplate;
using liveopsprofileiconconfig::LiveOpsProfileIconTemplate;
using liveopstrackskinconfig::LiveOpsTrackSkinTemplate;

}  // namespace lumaro
