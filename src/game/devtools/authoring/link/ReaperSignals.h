#pragma once

namespace lumaro {

// What the workstation's transport asks for, with a time of the song in seconds.
class ReaperPlaySignal final : public Signal<float> {};
class ReaperStopSignal final : public Signal<float> {};
class ReaperScrubSignal final : public Signal<float> {};

}  // namespace lumaro
