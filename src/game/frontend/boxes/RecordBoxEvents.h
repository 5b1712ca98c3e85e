#pragma once

namespace lumaro {

enum class PostOpenRecordBoxDestinationType { Unknown, EventWheel };

// Told on the event bus while the player opens boxes.
struct StartedOpeningRecordBox { PostOpenRecordBoxDestinationType PostOpenRecordBoxDestination = PostOpenRecordBoxDestinationType::Unknown; };
struct CloseRecordBoxForNextPull {};
struct FinishedOpeningRecordBox {};

}  // namespace lumaro
