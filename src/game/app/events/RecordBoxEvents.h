#pragma once
#include "data/Ptr.h"
#include "model/config/beatmaps.fwd.h"

namespace lumaro {

enum class PostOpenRecordBoxDestinationType { Unknown, EventWheel };

// These events are fired on the event bus while the player opens boxes.
struct StartedOpeningRecordBox {
  PostOpenRecordBoxDestinationType PostOpenRecordBoxDestination = PostOpenRecordBoxDestinationType::Unknown;
};
struct CloseRecordBoxForNextPull {};
struct FinishedOpeningRecordBox {};
// Contains the last song that was shown.
struct BeatmapPurchasedSequenceEnded {
  Ptr<config::BeatmapTemplate> Beatmap;
};

}  // namespace lumaro
