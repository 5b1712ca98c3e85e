// Shows songs with any notes, as a downloaded database describes them. An input has the tempo, the first beat and the
// length of a bar as three floats, and then the notes.
#include "core/time/FrameClock.h"
#include "data/testing/RecordMutator.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/Screen.h"
#include "game/devtools/authoring/activator/RhythmGameSetupActivator.h"
#include "game/rhythmgame/visuals/testing/SeenSong.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"

using namespace lumaro;
using beatmapsconfig::BeatmapInteractionsTemplate;

namespace {

using Header = std::array<float, 3>;

class ShownSong {
 public:
  ShownSong() {
    Screen::Tell({.width = 1080, .height = 2340, .insets = {}});
    const auto songs = New<songconfig::SongConfig>(song->root);
    song->Notes().AddTap(2, 10);
    songs->Beatmaps.Add(song->beatmap);
    song->bindMore = [songs](DiContainer& container) {
      container.Bind<songconfig::SongConfig>().FromInstance(songs);
      RhythmGameSetupActivator::BindServices(container);
    };
    const TaskHandle start = StartAsync(song->Start());
    while (!song->ready) FrameLoop::Tick(1 / 60.0f);
    activator = SceneObject::Create("Activator")->AddComponent<RhythmGameSetupActivator>();
    song->services->Inject(*activator);
    activator->beatmapTemplateId = song->beatmap->id;
  }
  ~ShownSong() {
    song->End();
    FrameLoop::Tick(0);
    FrameLoop::Quit();
  }

  void Show(const Header& header, FuzzInput notes) {
    const auto chart = FromBytes<BeatmapInteractionsTemplate>(notes, song->root);
    song->music->BPM = header[0];
    song->music->SilentBeats = header[1];
    song->music->TimeSignature = std::isfinite(header[2]) ? static_cast<int>(std::clamp(header[2], -1e9f, 1e9f)) : 0;
    logic::SetInteractionsReference(song->beatmap.get(), chart.get());
    activator->songTime = 0;
    activator->Activate();
    for (const double time : {0.1, 0.5, 1.0, 1.5, 2.0, 3.0, 5.0, 5.1, 9.0, 30.0, 31.0, 200.0}) activator->ShowAt(time);
  }

 private:
  const Ref<SeenSong> song = New<SeenSong>(PapersNamed("reef"));
  Ref<RhythmGameSetupActivator> activator;
};

constexpr Header kUsual = {120, 0, 4};

Bytes BytesOf(const Header& header) {
  const auto* bytes = reinterpret_cast<const std::uint8_t*>(header.data());
  return {bytes, bytes + sizeof header};
}

}  // namespace

void Prepare(FuzzSeeds& seeds) { seeds.Add(BytesOf(kUsual)); }

void Try(FuzzInput input) {
  static std::optional<ShownSong> shown;
  static int count = 0;
  Header header;
  if (input.size() < sizeof header) return;
  std::memcpy(header.data(), input.data(), sizeof header);
  if (!shown) shown.emplace();
  const bool isOld = ++count % 400 == 0;
  try {
    shown->Show(header, input.subspan(sizeof header));
    if (isOld) shown.reset();
  } catch (const std::exception&) {  // the game reports it and starts a new session
    shown.reset();
  }
}

extern "C" std::size_t LLVMFuzzerCustomMutator(std::uint8_t* data, std::size_t size, std::size_t most, unsigned seed) {
  RecordMutator mutator(seed);
  Header header = kUsual;
  const std::size_t known = std::min(size, sizeof header);
  std::memcpy(header.data(), data, known);
  if (mutator.OneIn(8))
    header[mutator.random() % 3] = std::bit_cast<float>(static_cast<std::uint32_t>(mutator.random()));
  const Bytes notes = mutator.Changed(BeatmapInteractionsTemplate::info, {data + known, size - known});
  return RecordMutator::Replace({data, size}, most, BytesOf(header), notes);
}
