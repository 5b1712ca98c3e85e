#pragma once

namespace lumaro {

class PacketReader;
class PacketWriter;

enum class VantorAutoRunnerTargetType { TotalMedals, AllChestSlotsFull, SpecificChestInSlot };
enum class VantorAutoRunnerDestination { Homescreen, ResultsScreen };

// Settings of VantorAutoRunner: where it starts, how fast it plays, and when it stops. A newer remote control may send
// other targets and destinations. Then the runner plays until the player owns all songs, and stays where it is.
struct VantorAutoRunnerSetup {
  bool CreateNewProfile = false;  // deletes the player's progress on this device
  std::string ProfileName{};      // the name for a new player; empty: "AutoRunner"
  float SpeedMultiplier = 1;      // speed of everything except the music; the runner uses 0.1 to 10
  VantorAutoRunnerTargetType TargetType = VantorAutoRunnerTargetType::TotalMedals;
  int TargetTotalStars = 0;
  std::uint32_t SpecificChestId = 0;
  bool AutomaticallyOpenChests = true;
  bool SkipRhythmGameplay = false;  // skips each song as soon as possible; it then earns very little
  VantorAutoRunnerDestination EndDestination = VantorAutoRunnerDestination::Homescreen;

  // The format in which the remote control sends the setup. Nullopt can be sent too.
  static void Serialize(const std::optional<VantorAutoRunnerSetup>& setup, PacketWriter& writer);
  static std::optional<VantorAutoRunnerSetup> Deserialize(PacketReader& reader);
  bool operator==(const VantorAutoRunnerSetup&) const = default;
};

}  // namespace lumaro
