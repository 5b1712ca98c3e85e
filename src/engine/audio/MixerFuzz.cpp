// Plays a downloaded sound bank: its events, parameters, buses and songs. The input is the bank's description.
#include "core/testing/Fuzz.h"
#include "engine/assets/Pack.h"
#include "engine/audio/AudioEngine.h"
#include "engine/audio/SoundsForTests.h"

using namespace engine::audio;

static constexpr std::uint64_t kObject = 1;

// Each pack under `resources` that holds a bank.json gives one seed: the unpacked description
// alone, because Try wraps it in a new bank with its own media.
void Prepare(core::FuzzSeeds& seeds) {
  for (const std::string& path : core::ContentFiles("resources", ".bytes")) {
    std::string error;
    const core::Bytes file = core::ReadFile(path).value();
    const auto pack = engine::Pack::Read(file, error);
    const auto* description = pack ? pack->Find("bank.json") : nullptr;
    if (description) seeds.Add(pack->Load(*description));
  }
}

static void PlayAll(const SoundBank& bank) {
  constexpr std::size_t kMostEvents = 12;
  std::vector<float> heard(2 * 4800);
  // The first round sets every parameter to -5 and the second to three times its default, so the
  // events of the second round start with the values that the first one left.
  for (const bool again : {false, true}) {
    for (std::size_t index = 0; index < std::min(bank.events.size(), kMostEvents); ++index) {
      const auto playing = Post(bank.events[index].id, kObject, Everything);
      Advance(700);
      Seek(bank.events[index].id, kObject, 30, again, playing);
    }
    for (const auto& parameter : bank.parameters)
      SetParameter(parameter.id, again ? parameter.byDefault * 3 : -5, kObject);
    for (const auto& song : bank.songs) SetSwitch(song.switchGroup, song.switchState, kObject);
    Advance(4800, heard);
    PumpCallbacks();
  }
  // One sample that is NaN or infinite ends the process, which turns a silent numeric error into a
  // crash that the fuzzer can report.
  if (!std::ranges::all_of(heard, [](float sample) { return std::isfinite(sample); })) std::abort();
}

void Try(core::FuzzInput input) {
  static const core::Bytes song = ClickSong(1), sound = ClickWav(200), nothing = ClickWav(0);
  // Only these three names exist as media. A description that names another one fails to load, and
  // PlayAll is skipped.
  const core::Bytes file = Bank(core::TextOf(input), {{"a.ogg", song}, {"b.wav", sound}, {"c.wav", nothing}});
  Init({.clock = Clock::Manual});
  RegisterObject(kObject, "one");
  BankId bank = 0;
  if (LoadBank(file, bank) == Result::Success) {
    // Reads the same bytes again to learn the ids. The temporary result owns the bank until
    // PlayAll returns.
    PlayAll(*SoundBank::Read(std::make_shared<const core::Bytes>(file)).content);
    UnloadBank(bank);
  }
  StopAll();
  Advance(600);
  PumpCallbacks();
  UnregisterObject(kObject);
  Shutdown();
}
