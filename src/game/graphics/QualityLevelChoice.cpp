#include "game/graphics/QualityLevelChoice.h"

#include "engine/Single.h"
#include "engine/app/Application.h"
#include "engine/app/SystemInfo.h"
#include "engine/render/Screen.h"
#include "model/scaling.h"

namespace lumaro {

static std::string WithoutBlanks(std::string text) {
  std::erase(text, ' ');
  return text;
}

DeviceInfo DeviceInfo::OfThisDevice() {
  return {WithoutBlanks(SystemInfo::DeviceModel()), WithoutBlanks(SystemInfo::GraphicsDeviceName())};
}

bool MatchesPattern(std::string_view name, std::string_view pattern) {
  if (pattern.ends_with('*')) return name.starts_with(pattern.substr(0, pattern.size() - 1));
  if (pattern.starts_with('*')) return name.ends_with(pattern.substr(1));
  return name == pattern;
}

static bool Contains(std::string_view whole, std::string_view part) {
  auto same = [](char a, char b) {
    return std::tolower(static_cast<unsigned char>(a)) == std::tolower(static_cast<unsigned char>(b));
  };
  return part.empty() || !std::ranges::search(whole, part, same).empty();
}

static bool Met(const scaling::PlatformRequirement& wanted) {
  return wanted.platform == scaling::Platform::Android && Application::Platform() == kAndroid;
}

static bool Met(const scaling::MemoryRequirement& wanted) {
  return SystemInfo::SystemMemorySize() >= wanted.minimumSystemMemoryMb &&
         SystemInfo::GraphicsMemorySize() >= wanted.minimumGpuMemoryMb;
}

// Compares with the size of the screen itself, because the game may draw at a lower resolution.
static bool Met(const scaling::ResolutionRequirement& wanted) {
  const auto [shorter, longer] = std::minmax({Screen::Whole().width, Screen::Whole().height});
  const auto [least, most] = std::minmax({wanted.minimumWidth, wanted.minimumHeight});
  return shorter >= least && longer >= most;
}

static bool Met(const scaling::DeviceRequirement& wanted) {
  auto is = [](DeviceType type) { return SystemInfo::DeviceType() == type; };
  if (!Contains(SystemInfo::DeviceModel(), wanted.modelName)) return false;
  switch (wanted.deviceType) {
    case scaling::DeviceType::Handheld: return is(DeviceType::Handheld);
    case scaling::DeviceType::Desktop: return is(DeviceType::Desktop);
    case scaling::DeviceType::Console: return is(DeviceType::Console);
    default: return true;
  }
}

static bool Speaks(scaling::GraphicsApi api) {
  switch (api) {
    case scaling::GraphicsApi::OpenGlEs20: return SystemInfo::GraphicsDeviceType() == GraphicsApi::OpenGLES2;
    case scaling::GraphicsApi::OpenGlEs30: return SystemInfo::GraphicsDeviceType() == GraphicsApi::OpenGLES3;
    case scaling::GraphicsApi::Vulkan: return SystemInfo::GraphicsDeviceType() == GraphicsApi::Vulkan;
    case scaling::GraphicsApi::Metal: return SystemInfo::GraphicsDeviceType() == GraphicsApi::Metal;
    default: return true;
  }
}

static int ShaderLevelOf(scaling::ShaderLevel level) {
  switch (level) {
    case scaling::ShaderLevel::OpenGlEs20: return 20;
    case scaling::ShaderLevel::OpenGlEs30: return 35;
    case scaling::ShaderLevel::OpenGlEs31:
    case scaling::ShaderLevel::Metal: return 45;
    default: return 0;
  }
}

// A device with a higher shader level than the named one belongs to another level.
static bool Met(const scaling::GpuRequirement& wanted) {
  const int highestLevel = ShaderLevelOf(wanted.minimumShaderLevel);
  return Contains(SystemInfo::GraphicsDeviceName(), wanted.gpuName) &&
         Contains(SystemInfo::GraphicsDeviceVendor(), wanted.gpuVendor) && Speaks(wanted.graphicsApi) &&
         (highestLevel == 0 || SystemInfo::GraphicsShaderLevel() <= highestLevel);
}

namespace {
struct EngineRequirements final : RecordFunctions<bool, scaling::ScalingRequirement> {
  template <class... Records> void AddAll() {
    (Add<Records>([](const Records& wanted) { return Met(wanted); }), ...);
  }
  EngineRequirements() {
    AddAll<scaling::PlatformRequirement, scaling::MemoryRequirement, scaling::ResolutionRequirement,
           scaling::DeviceRequirement, scaling::GpuRequirement>();
  }
};
}  // namespace

RecordFunctions<bool, scaling::ScalingRequirement>& RequirementFunctions() {
  return engine::Single<EngineRequirements>();
}

bool IsMet(const scaling::ScalingRequirement& requirement) {
  const auto* isMet = RequirementFunctions().Find(requirement);
  return !isMet || (*isMet)(requirement);
}

static bool IsIn(const scaling::ScalingGroup& group) {
  for (const scaling::ScalingRequirement& requirement : group.requirements)
    if (!IsMet(requirement)) return false;
  return true;
}

scaling::ScalingLevel* CalculateQualityLevel(const scaling::ScalingConfig& config, const DeviceInfo& device) {
  if (!device.DeviceModel.empty())
    for (const scaling::DeviceTemplate& known : config.devices)
      if (known.platform == device.Platform && known.level() && MatchesPattern(device.DeviceModel, known.idLabel))
        return known.level();
  if (!device.GraphicsChipset.empty())
    for (const scaling::GraphicsChipsetTemplate& known : config.graphicsChipsets)
      if (known.level() && MatchesPattern(device.GraphicsChipset, known.idLabel)) return known.level();

  std::vector<const scaling::ScalingGroup*> groups;
  for (const scaling::ScalingGroup& group : config.groups) groups.push_back(&group);
  SortStable(groups, [](const auto* a, const auto* b) { return a->priority <=> b->priority; });
  for (const scaling::ScalingGroup* group : groups)
    if (group->level() && IsIn(*group)) return group->level();
  return config.GetLevelById("Default");
}

}  // namespace lumaro
