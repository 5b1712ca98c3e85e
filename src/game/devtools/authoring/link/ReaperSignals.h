#pragma once

namespace lumaro {

// Dispatched when the workstation plays, stops or moves the song. The value is a time of the song in seconds.
class ReaperPlaySignal final : public Signal<float> {};
class ReaperStopSignal final : public Signal<float> {};
class ReaperScrubSignal final : public Signal<float> {};

}  // namespace lumaro
