#pragma once

namespace lumaro {

class PacketReader;
class PacketWriter;

enum class VantorAutoRunnerTargetType { TotalMedals, AllChestSlotsFull, SpecificChestInSlot };
enum class VantorAutoRunnerDestination { Homescreen, ResultsScreen };

// Settings of VantorAutoRunner: where it starts, how fast it plays, and when it stops.
struct VantorAutoRunnerSetup {
  bool CreateNewProfile = false;  // deletes the player's progress on this device
  std::string ProfileName{};      // the name for a new player; empty: "AutoRunner"
  float SpeedMultiplier = 1;      // speed of everything except the music
  VantorAutoRunnerTargetType TargetType = VantorAutoRunnerTargetType::TotalMedals;
  int TargetTotalStars = 0;
  std::uint32_t SpecificChestId = 0;
  bool AutomaticallyOpenChests = true;
  bool SkipRhythmGameplay = false;  // skips each song as soon as possible; it then earns very little
  VantorAutoRunnerDestination EndDestination = VantorAutoRunnerDestination::Homescreen;

  static constexpr float kSlowest = 0.1f, kFastest = 10;

  // The format in which the remote control sends the setup. Nullopt can be sent too.
  static void Serialize(const std::optional<VantorAutoRunnerSetup>& setup, PacketWriter& writer);
  static std::optional<VantorAutoRunnerSetup> Deserialize(PacketReader& reader);
  bool operator==(const VantorAutoRunnerSetup&) const = default;
};

}  // namespace lumaro
