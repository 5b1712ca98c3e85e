#pragma once
#include <cstdint>

// The values of settings that other headers name. They stand apart from DeviceSettings, because that header changes
// with every new setting.
namespace lumaro {

enum class InteractionPoolingType { PoolAndSetupWhenVisible, SetupAllInteractionsAtStartup };
enum class NewsViewerType { Default, DraftViewer, FutureViewer };
enum class AgeProvidedStateType : std::uint8_t { NotDetermined, UnderThirteen, ThirteenOrOver };
enum class TweakState { FULLY_ACTIVE = 0, VISUALS_DISABLED = 1, PROCESSING_DISABLED = 2 };  // bits
enum class SoftFailOverride { NoOverride, ForceOn, ForceOff };
enum class SwitchHoldLaneClampType { LockedToTrack, Free };

}  // namespace lumaro
