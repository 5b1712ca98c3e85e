#pragma once
// Forward declarations of the classes of a song. They are sufficient for Ref, Inject and references. To call a class,
// include its own header.
#include "core/objects/Type.h"

namespace kestrun::config {
enum class FlickDirection : std::uint32_t;
enum class GameInteractionType : std::uint8_t;
enum class ScoreType : std::uint32_t;
struct BeatmapOverrideTemplate;
struct BeatmapTemplate;
struct GameConfig;
struct InteractionData;
struct SongTemplate;
}  // namespace kestrun::config

namespace lumaro::logic {
class FeatureFlags;
class GameSetup;
class Requirements;
}  // namespace lumaro::logic

namespace lumaro {

using config::FlickDirection;
using config::GameInteractionType;
using config::ScoreType;

class BeatmapInstance;
class GameController;
class GameInteractionController;
class GameInteractionData;
class GameScoring;
class GameStreakColorController;
class IRhythmGameAccuracyTarget;
class IRhythmGameTrack;
class Interaction;
class InteractionVisual;
class RhythmGameAsset;
class RhythmGameDataChangeNotifier;
class RhythmGameTweakables;
class ScoringData;
class StreakColorData;
class StreakTracker;
class TapInteraction;
class TrackSplineBeatmapData;
class TrackSplineData;
enum class NoteMoment;
struct NoteEvent;
struct TouchInput;

}  // namespace lumaro
