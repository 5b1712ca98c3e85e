#pragma once

namespace lumaro {

class PacketReader;
class PacketWriter;

enum class VantorAutoRunnerTargetType { TotalMedals, AllChestSlotsFull, SpecificChestInSlot };
enum class VantorAutoRunnerDestination { Homescreen, ResultsScreen };

// How the game plays itself: from where, how fast, and until what has been reached.
struct VantorAutoRunnerSetup {
  bool CreateNewProfile = false;  // deletes the player's progress on this device
  std::string ProfileName{};      // typed where the game asks for a name; empty: "AutoRunner"
  float SpeedMultiplier = 1;      // of everything but the music
  VantorAutoRunnerTargetType TargetType = VantorAutoRunnerTargetType::TotalMedals;
  int TargetTotalStars = 0;
  std::uint32_t SpecificChestId = 0;
  bool AutomaticallyOpenChests = true;
  bool SkipRhythmGameplay = false;  // songs end as soon as they begin, and earn next to nothing
  VantorAutoRunnerDestination EndDestination = VantorAutoRunnerDestination::Homescreen;

  static constexpr float kSlowest = 0.1f, kFastest = 10;

  // As the remote control sends it. None is sent as well.
  static void Serialize(const std::optional<VantorAutoRunnerSetup>& setup, PacketWriter& writer);
  static std::optional<VantorAutoRunnerSetup> Deserialize(PacketReader& reader);
  bool operator==(const VantorAutoRunnerSetup&) const = default;
};

}  // namespace lumaro
