/*
 * Builds a SoundBank from a pack: Read opens it, parses its bank.json and lets ReadInto fill the
 * lists of events, sounds, buses, parameters, meters and songs. Short sounds are decoded to 16-bit
 * samples at once, while songs keep their encoded bytes for later streaming. The helpers report
 * bad input by throwing, and Read turns the exception into an error text. The caller therefore
 * gets a complete bank or none.
 */
#include "engine/audio/SoundBank.h"

#include <bit>
#include <nlohmann/json.hpp>

#include "engine/assets/Pack.h"

namespace engine::audio {

namespace {

using Json = nlohmann::json;

constexpr std::size_t kLongestSoundFrames = 60 * kRate;  // longer sounds must be music
constexpr float kLoudestDb = 24;

// 20 dB are a factor of ten: -20 gives 0.1, and 6 gives about 2. Values above 24 dB count as 24, a
// factor of about 15.8, while there is no lower limit.
float Gain(float decibels) { return std::pow(10.f, std::min(decibels, kLoudestDb) / 20); }

// The library does not check whether a number fits.
template <class Number>
Number Whole(const Json& json) {
  // For a 32-bit unsigned number, -1 and 4294967296 are both refused instead of wrapping around.
  // 3.0 is refused too, because the parser stores it as a floating-point number.
  if (!json.is_number_integer() || !std::in_range<Number>(json.get<std::int64_t>()))
    throw Error(Concat(json.dump(), " is no whole number, or too large"));
  return json.get<Number>();
}

template <class T>
T Get(const Json& json, const char* name, T byDefault) {
  // bool counts as an integral type in C++, but JSON has its own type for it, so it must take the
  // other branch. A missing name gives the default, while a value of the wrong type throws.
  if constexpr (std::is_integral_v<T> && !std::is_same_v<T, bool>)
    return json.contains(name) ? Whole<T>(json.at(name)) : byDefault;
  else return json.value(name, byDefault);
}

template <class E>
E Choice(const Json& json, const char* name, std::initializer_list<std::pair<std::string_view, E>> choices) {
  // There is no default here: a missing name throws, just as an unknown word does.
  const std::string wanted = json.at(name).get<std::string>();
  for (const auto& [word, value] : choices)
    if (word == wanted) return value;
  throw Error(Concat("unknown ", name, " '", wanted, "'"));
}

Part ReadPart(const Json& json, const char* name) {
  return Choice<Part>(
      json, name,
      {{"Glue", Part::Glue},
       {"Game", Part::Game},
       {"Preview", Part::Preview},
       {"Results", Part::Results},
       {"Gacha", Part::Gacha}});
}

std::vector<Part> ReadParts(const Json& json, const char* name) {  // one part or a list
  std::vector<Part> parts;
  const Json listed = json.value(name, Json::array());
  // A single word becomes a list of one, and a missing name an empty list. Each entry is then
  // wrapped in an object under the same name, because ReadPart looks its word up by name.
  for (const Json& part : listed.is_array() ? listed : Json::array({listed}))
    parts.push_back(ReadPart({{name, part}}, name));
  return parts;
}

// The lowest byte comes first: 80 BB 00 00 in hexadecimal gives 48,000. The caller must make sure
// that `size` bytes exist at `at`, and `size` may be at most 4.
std::uint32_t LittleEndian(std::span<const std::uint8_t> bytes, std::size_t at, int size) {
  std::uint32_t number = 0;
  for (int i = 0; i < size; ++i) number |= std::uint32_t(bytes[at + static_cast<std::size_t>(i)]) << (i * 8);
  return number;
}

// The file must have 16 bits, 48,000 frames a second, and one or two channels.
Samples ReadWav(std::span<const std::uint8_t> bytes) {
  auto is = [&](std::size_t at, std::string_view word) {
    return std::equal(word.begin(), word.end(), bytes.begin() + static_cast<std::ptrdiff_t>(at));
  };
  // The length is checked first, because `is` compares without looking at the end of the bytes.
  if (bytes.size() < 12 || !is(0, "RIFF") || !is(8, "WAVE")) throw Error("not a WAV file");
  std::size_t channels = 0;
  for (std::size_t at = 12; at + 8 <= bytes.size();) {
    const std::size_t size = LittleEndian(bytes, at + 4, 4), content = at + 8;
    // The loop's condition guarantees that `content` is not beyond the end, so the subtraction
    // cannot wrap around.
    if (size > bytes.size() - content) throw Error("WAV file is cut off");
    if (is(at, "fmt ")) {
      // The format chunk holds the encoding at byte 0 (1 is PCM), the channels at 2, the rate at 4
      // and the bits of a sample at 14. The 16 bytes must exist before they are read.
      if (size < 16 || LittleEndian(bytes, content, 2) != 1 || LittleEndian(bytes, content + 4, 4) != kRate ||
          LittleEndian(bytes, content + 14, 2) != 16)
        throw Error("WAV file is not 16-bit PCM at 48000 Hz");
      channels = LittleEndian(bytes, content + 2, 2);
      if (channels != 1 && channels != 2) throw Error(Concat("WAV file has ", channels, " channels"));
    } else if (is(at, "data") && channels) {
      Samples samples;
      // A stereo frame takes 4 bytes, so 19 bytes give 4 frames and the remaining 3 are dropped.
      // `channels` is not 0 here, because a data chunk before the format chunk is skipped. Sound
      // after the first 60 seconds is cut off without an error.
      samples.frames.resize(std::min(size / (2 * channels), kLongestSoundFrames));
      if (channels == 2) {  // the frames have the same form as in the file
        static_assert(std::endian::native == std::endian::little);
        const auto stored = bytes.subspan(content, samples.frames.size() * sizeof(samples.frames[0]));
        std::ranges::copy(stored, reinterpret_cast<std::uint8_t*>(samples.frames.data()));
        return samples;
      }
      // Both sides get the one recorded channel.
      for (std::size_t i = 0; i < samples.frames.size(); ++i)
        samples.frames[i].fill(static_cast<std::int16_t>(LittleEndian(bytes, content + i * 2, 2)));
      return samples;
    }
    // Chunks begin at even offsets, so one with 7 bytes of content is followed by a byte of
    // padding.
    at = content + size + size % 2;
  }
  throw Error("WAV file has no sound");
}

const PackEntry& FindMedia(const Pack& pack, const std::string& name) {
  const PackEntry* entry = pack.Find(name);
  if (!entry) throw Error(Concat("the bank has no media '", name, "'"));
  return *entry;
}

std::vector<std::uint8_t> LoadMedia(const Pack& pack, const std::string& name) {
  return pack.Load(FindMedia(pack, name));
}

// Media that is stored uncompressed is used in place, and the bank's file is handed over with it
// as the owner of the bytes. Otherwise the unpacked copy becomes its own owner. The view and the
// owner must stay paired, or the view could outlive its bytes.
Media ReadMedia(const BankFile& file, const Pack& pack, const std::string& name) {
  const std::span<const std::uint8_t> stored = pack.Uncompressed(FindMedia(pack, name));
  if (!stored.empty()) return {file, stored};
  const auto unpacked = std::make_shared<const std::vector<std::uint8_t>>(LoadMedia(pack, name));
  return {unpacked, *unpacked};
}

std::shared_ptr<const Samples> ReadSamples(const BankFile& file, const Pack& pack, const std::string& name) {
  // The name alone decides the format: everything that does not end in .ogg is read as WAV.
  if (!name.ends_with(".ogg")) {
    const std::span<const std::uint8_t> stored = pack.Uncompressed(FindMedia(pack, name));
    // The unpacked bytes are a temporary, which is enough because ReadWav copies the samples out
    // of them.
    return std::make_shared<Samples>(stored.empty() ? ReadWav(LoadMedia(pack, name)) : ReadWav(stored));
  }
  VorbisFile recorded(ReadMedia(file, pack, name));
  // At most 60 * 48,000 = 2,880,000 frames are decoded, and the rest of a longer recording is left
  // out.
  std::vector<std::array<float, 2>> frames(std::min(static_cast<std::size_t>(recorded.Frames()), kLongestSoundFrames));
  recorded.Read(frames);
  auto samples = std::make_shared<Samples>();
  // Decoded samples can lie beyond full volume, and without the clamp they would not fit into 16
  // bits. 1.5 becomes 32767, 0.5 becomes 16384 and -1 becomes -32767.
  auto whole = [](float sample) {
    return static_cast<std::int16_t>(std::lround(std::clamp(sample, -1.f, 1.f) * 32767));
  };
  for (const auto& [left, right] : frames) samples->frames.push_back({whole(left), whole(right)});
  return samples;
}

Action ReadAction(const Json& json) {
  using Kind = Action::Kind;
  Action action;
  action.kind = Choice<Kind>(
      json, "a",
      {{"play", Kind::Play},
       {"stop", Kind::Stop},
       {"stopAll", Kind::StopAll},
       {"music", Kind::Music},
       {"part", Kind::Part},
       {"pause", Kind::Pause},
       {"resume", Kind::Resume},
       {"setSwitch", Kind::SetSwitch},
       {"setParam", Kind::SetParam},
       {"mute", Kind::Mute},
       {"unmute", Kind::Unmute}});
  // The id of a sound has its own name in the description, so an `id` in a play or stop action is
  // ignored.
  action.id = Get<std::uint32_t>(json, action.kind == Kind::Play || action.kind == Kind::Stop ? "sound" : "id", 0);
  action.state = Get<std::uint32_t>(json, "state", 0);
  action.value = Get<float>(json, "value", 0);
  if (action.kind == Kind::Part) action.to = ReadPart(json, "to");
  action.unless = ReadParts(json, "unless");
  // The only word allowed here is `song`. Anything else throws instead of being ignored.
  if (json.contains("after")) action.afterSong = Choice<bool>(json, "after", {{"song", true}});
  // The reason becomes a bit of the 32-bit mask in MusicSystem, where a larger shift would be
  // undefined.
  action.pause = std::clamp(Get<int>(json, "reason", 0), 0, 31);
  action.fadeMs = std::clamp(Get<int>(json, "fadeMs", 0), 0, 60'000);
  action.bus = Get<std::string>(json, "bus", "");
  return action;
}

Song ReadSong(const BankFile& file, const Pack& pack, const Json& json) {
  Song song;
  song.switchGroup = Whole<std::uint32_t>(json.at("switch").at(0));
  song.switchState = Whole<std::uint32_t>(json.at("switch").at(1));
  song.sourceId = Get<std::uint32_t>(json, "sourceId", 0);
  // 0 means that the tempo is unknown, and MusicStream then reports no beats.
  song.bpm = std::clamp(Get<float>(json, "bpm", 0), 0.f, 1000.f);
  const auto readKey = [](const Json& from) { return std::clamp(Get<float>(from, "key", 0), -12.f, 12.f); };
  song.key = readKey(json);
  for (const Json& change : json.value("keyChanges", Json::array()))
    song.keyChanges.push_back({Get<int>(change, "at", 0), readKey(change)});
  if (json.contains("media")) {
    song.media = ReadMedia(file, pack, json.at("media").get<std::string>());
    // Opens the song once and discards the decoder, so that an exception from it rejects the bank
    // now and does not come up when the music starts.
    VorbisFile check(song.media);
  }
  // Glue is missing on purpose: it plays no stream, so it needs no excerpt.
  static constexpr std::pair<const char*, Part> kNames[] = {
      {"Game", Part::Game}, {"Preview", Part::Preview}, {"Results", Part::Results}, {"Gacha", Part::Gacha}};
  const Json parts = json.value("parts", Json::object());
  for (const auto& [name, part] : kNames) {
    if (!parts.contains(name)) continue;
    const Json& each = parts.at(name);
    Song::Excerpt& excerpt = song.parts[static_cast<std::size_t>(part)];
    excerpt = {Get<int>(each, "from", 0), Get<int>(each, "to", 0), Get<bool>(each, "loop", false)};
    // Without `start`, the part begins at `from`.
    excerpt.startMs = Get<int>(each, "start", excerpt.fromMs);
    // An end of 0 means that none is set. The check also protects loops: their length is a divisor
    // in MusicStream, and must be above 0.
    if (excerpt.fromMs < 0 || (excerpt.toMs != 0 && excerpt.toMs <= excerpt.fromMs))
      throw Error(Concat("part ", name, " ends before it begins"));
    // In a part from 1,000 to 5,000 ms, a start at 1,000 is accepted and one at 5,000 is refused.
    if (excerpt.startMs < excerpt.fromMs || (excerpt.toMs != 0 && excerpt.startMs >= excerpt.toMs))
      throw Error(Concat("part ", name, " starts outside itself"));
  }
  return song;
}

void ReadInto(SoundBank& bank, const BankFile& file, const Pack& pack, const Json& json) {
  auto each = [&](const char* name) { return json.value(name, Json::array()); };
  for (const Json& event : each("events")) {
    SoundEvent read{Whole<std::uint32_t>(event.at("id")), Get<std::string>(event, "name", ""), {}};
    for (const Json& action : event.value("do", Json::array())) read.actions.push_back(ReadAction(action));
    bank.events.push_back(std::move(read));
  }
  std::unordered_map<std::string, std::shared_ptr<const Samples>>
      samplesByMedia;  // several sounds can use the same samples
  for (const Json& sound : each("sounds")) {
    const Json& media = sound.at("media");
    std::vector<std::shared_ptr<const Samples>> takes;
    for (const Json& take : media.is_array() ? media : Json::array({media})) {
      const auto name = take.get<std::string>();
      // A reference into the map, so that the assignment below also stores the samples for the
      // next sound with this name.
      std::shared_ptr<const Samples>& samples = samplesByMedia[name];
      if (!samples) samples = ReadSamples(file, pack, name);
      takes.push_back(samples);
    }
    if (takes.empty()) throw Error("a sound has no media");
    Sound::Above above;
    if (sound.contains("above")) {
      const Json& level = sound.at("above");
      above = {Whole<std::uint32_t>(level.at("param")), level.at("db").at(0).get<float>(),
               level.at("db").at(1).get<float>()};
      // From -30 to -6 dB is the widest range allowed, 24 dB, and -30 to 0 is refused. Because the
      // condition is negated, a NaN is refused as well.
      if (!(above.fromDb <= above.toDb && above.toDb - above.fromDb <= kLoudestDb))
        throw Error("a sound rises above too much");
    }
    // Values outside their range are corrected here, not refused: a sound has at least one voice,
    // and waits between 0 and 60,000 ms.
    bank.sounds.push_back(
        {Whole<std::uint32_t>(sound.at("id")), takes, Get<std::string>(sound, "bus", ""),
         Gain(Get<float>(sound, "gainDb", 0)), std::max(Get<int>(sound, "maxVoices", 8), 1),
         Get<bool>(sound, "loop", false), std::clamp(Get<int>(sound, "delayMs", 0), 0, 60'000),
         Get<std::uint32_t>(sound, "pitchParam", 0), above});
  }
  for (const Json& bus : each("buses"))
    bank.buses.push_back(
        {bus.at("name").get<std::string>(), Get<std::string>(bus, "parent", ""), Gain(Get<float>(bus, "gainDb", 0))});
  for (const Json& param : each("params")) {
    using Drive = Parameter::Drive;
    Parameter read{Whole<std::uint32_t>(param.at("id")), Get<float>(param, "default", 0)};
    if (param.contains("drive"))
      read.drive = Choice<Drive>(param, "drive", {{"musicPlaying", Drive::MusicPlaying}, {"songKey", Drive::SongKey}});
    bank.parameters.push_back(read);
  }
  for (const Json& meter : each("meters"))
    bank.meters.push_back(
        {Whole<std::uint32_t>(meter.at("param")), Get<std::string>(meter, "bus", ""),
         std::clamp(meter.at("hz").at(0).get<float>(), 10.f, 20000.f),
         std::clamp(meter.at("hz").at(1).get<float>(), 10.f, 20000.f),
         std::max(Get<float>(meter, "releaseMs", 150), 1.f)});
  for (const Json& song : each("songs")) bank.songs.push_back(ReadSong(file, pack, song));
  if (json.contains("music")) {
    bank.musicSwitch = Whole<std::uint32_t>(json.at("music").at("switch"));
    bank.musicSwitchNone = Get<std::uint32_t>(json.at("music"), "none", 0);
  }
}

}  // namespace

std::string_view CueOf(Part part) {
  // The part is the index, so the order must be that of the values of Part.
  static constexpr std::string_view kCues[kParts] = {
      "GLUE_START", "GAME_START", "PREV_START", "RESU_START", "GACH_START"};
  return kCues[static_cast<std::size_t>(part)];
}

ReadBank SoundBank::Read(const BankFile& file) {
  ReadBank read;
  const std::unique_ptr<Pack> pack = Pack::View(*file, read.error);
  if (!pack) return read;
  auto bank = std::make_unique<SoundBank>();
  try {
    // A pack without bank.json throws here, inside the try block, and so becomes an ordinary
    // error.
    const std::vector<std::uint8_t> text = LoadMedia(*pack, "bank.json");
    ReadInto(*bank, file, *pack, Json::parse(text.begin(), text.end()));
    // Handed over last, so that an exception halfway leaves `content` empty and the partly filled
    // bank is freed.
    read.content = std::move(bank);
  } catch (const std::exception& wrong) {
    read.error = wrong.what();
  }
  return read;
}

}  // namespace engine::audio
