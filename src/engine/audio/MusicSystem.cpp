/*
 * Turns requests for parts, songs, seeks and pauses into commands for the mixer. Starts, seeks,
 * new songs and Stop all pass through Change, which gives each new stream a number. Position
 * compares this number with the one that the mixer reports, and answers with the requested frame
 * until they agree. Pauses are bits in one mask, and the mixer hears only of the first one set and
 * the last one cleared.
 */
#include "engine/audio/MusicSystem.h"

namespace engine::audio {

static constexpr int kLongestWaitForEndMs = 4800;

void MusicSystem::Start() { GoTo(Part::Glue); }

void MusicSystem::Stop() {
  part = Part::Glue;
  partAfterSong.reset();
  if (std::exchange(pauses, 0u)) mixer.Send(Mixer::PauseMusic{false});
  song = {};
  ++partChanges;  // callbacks that are still queued are dropped
  Change(0, /*newPart=*/false, /*isSeek=*/false);
}

void MusicSystem::GoTo(Part to) {
  Resume(kPauseOfSong, /*fadeMs=*/0);
  StartPart(to);
}

// Unlike GoTo, this leaves all pauses as they are, which SetSong needs for previews.
void MusicSystem::StartPart(Part to) {
  part = to;
  partAfterSong.reset();
  Change(FramesOf(song.parts[static_cast<std::size_t>(part)].startMs), /*newPart=*/true, /*isSeek=*/false);
}

void MusicSystem::GoToAfterSong(Part to) {
  // With an end at 60,000 ms and a position of 57,000, 3,000 ms are left and the change waits for
  // Update. An end of 0 leaves nothing to wait for.
  const int left = song.parts[static_cast<std::size_t>(Part::Game)].toMs - Position(/*byTheClock=*/false);
  if (part == Part::Game && pauses == 0 && left > 0 && left <= kLongestWaitForEndMs) partAfterSong = to;
  else GoTo(to);
}

void MusicSystem::Update(bool byTheClock) {
  // The part is passed by value, because StartPart clears `partAfterSong` on the way.
  if (partAfterSong && Position(byTheClock) >= song.parts[static_cast<std::size_t>(Part::Game)].toMs)
    GoTo(*partAfterSong);
}

void MusicSystem::Pause(int reason, int fadeMs) {
  // The old mask decides: a second reason sets its bit but sends nothing, so its fade has no
  // effect. `reason` must be from 0 to 31 to fit the mask.
  if (!std::exchange(pauses, pauses | 1u << reason))
    mixer.Send(Mixer::PauseMusic{true, static_cast<int>(FramesOf(fadeMs))});
}

void MusicSystem::Resume(int reason, int fadeMs) {
  if (std::exchange(pauses, pauses & ~(1u << reason)) && !pauses)
    mixer.Send(Mixer::PauseMusic{false, static_cast<int>(FramesOf(fadeMs))});
}

void MusicSystem::Seek(int ms) { Change(FramesOf(std::max(ms, 0)), /*newPart=*/false, /*isSeek=*/true); }

void MusicSystem::SetSong(bool chosen, const Song* found) {
  song = found ? *found : Song();
  if (!chosen) GoTo(Part::Glue);
  else if (part == Part::Preview) StartPart(part);
  else if (part == Part::Game) GoTo(part);
}

void MusicSystem::SongArrived(const Song& found) {
  // A game goes on from where it is, while other parts begin at their start. The part's number
  // stays, so its callbacks remain current.
  const bool fromItsStart = part != Part::Game;
  song = found;
  if (part == Part::Glue) return;
  Change(fromItsStart ? FramesOf(song.parts[static_cast<std::size_t>(part)].startMs)
                      : FramesOf(Position(/*byTheClock=*/false)),
         /*newPart=*/false, /*isSeek=*/false);
}

void MusicSystem::Change(std::int64_t frame, bool newPart, bool isSeek) {
  std::shared_ptr<MusicStream> stream;
  if (part != Part::Glue) {
    const Song::Excerpt& excerpt = song.parts[static_cast<std::size_t>(part)];
    MusicStream::Loop loop;
    if (excerpt.loop) loop = {FramesOf(excerpt.fromMs), FramesOf(excerpt.toMs)};
    // A stream without media still counts frames, so Position also works for silent songs.
    stream = std::make_shared<MusicStream>(isSilent ? Media() : song.media, frame, loop, song.bpm);
  }
  startedAt = stream ? frame : 0;
  Mixer::ChangeMusic change{std::move(stream), ++changes, {}, isSeek};
  if (newPart) change.part = ++partChanges;
  mixer.Send(std::move(change));
}

float MusicSystem::SongKey(bool byTheClock) const {
  float key = song.key;
  if (song.keyChanges.empty()) return key;
  const int position = Position(byTheClock);
  // The last entry that has been reached wins, so the list must be in order of time.
  for (const Song::KeyChange& change : song.keyChanges)
    if (change.atMs <= position) key = change.key;
  return key;
}

int MusicSystem::Position(bool byTheClock) const {
  const Mixer::MusicPosition reached =
      byTheClock ? mixer.PositionAt(std::chrono::steady_clock::now()) : mixer.PositionMixed();
  const std::int64_t frame = reached.change == changes ? reached.frame : startedAt;
  // At 48,000 frames a second, frame 96,000 gives 2,000 ms.
  return static_cast<int>(std::clamp<std::int64_t>(frame * 1000 / kRate, 0, std::numeric_limits<int>::max()));
}

}  // namespace engine::audio
