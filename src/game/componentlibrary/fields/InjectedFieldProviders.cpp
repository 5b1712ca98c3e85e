/*
 * Provides facts about the app, its quality settings and the device as named fields.
 * FieldTypeFactory turns a type name into a function that creates a provider, and
 * InjectedFieldProviderFactory calls this function once per type, injects the result and keeps it
 * for all viewers. Key and value queries both go through the provider's Read, which builds a new
 * list each time, so nothing is cached. The three providers here never call SetFieldDirty: a
 * changed value is seen at the next query but is not announced.
 */
#include "game/componentlibrary/fields/InjectedFieldProviders.h"

#include "core/injection/DiContainer.h"
#include "engine/app/Application.h"
#include "engine/app/SystemInfo.h"
#include "engine/render/QualitySettings.h"
#include "game/componentlibrary/fields/FieldViewer.h"

namespace lumaro {

// Keeps the order of the list in Read. The values are read as well and then dropped.
std::vector<FieldKey> BaseInjectedFieldProvider::GetFieldKeys() const {
  std::vector<FieldKey> keys;
  for (const auto& [name, value] : Read()) keys.emplace_back(name);
  return keys;
}

// Compares the names one by one, and the first match wins. Each call reads all facts of the
// provider to return one of them. An unknown key gives an empty value, which leaves a label's
// placeholder in the text.
FieldValue BaseInjectedFieldProvider::GetFieldValue(const FieldKey& key) const {
  for (const auto& [name, value] : Read())
    if (key == name) return value;
  return {};
}

BaseInjectedFieldProvider::Facts ApplicationFieldProvider::Read() const {
  // Templates refer to these names as text, as in "[Platform]", so renaming one breaks the
  // templates that use it.
  return {
      {"ProductName", Application::ProductName()},
      {"CompanyName", Application::CompanyName()},
      {"BundleId", Application::Identifier()},
      {"Version", Application::Version()},
      {"EngineVersion", std::string(Application::EngineVersion())},
      {"Platform", std::string(Application::PlatformName())},
      {"SystemLanguage", Application::SystemLanguage()},
      {"BuildGUID", Application::BuildGuid()},
      {"IsEditor", Application::IsEditor()},
      {"IsDebug", false},
      {"IsFullRelease", true},
      {"TargetFrameRate", Application::TargetFrameRate()},
  };
}

// Enum values are passed on as their names, so that a label shows a word instead of a number.
BaseInjectedFieldProvider::Facts QualitySettingsFieldProvider::Read() const {
  const QualitySettings& quality = QualitySettings::Current();
  return {
      {"CurrentQualityLevel", quality.currentLevel},
      {"PixelLightCount", quality.pixelLightCount},
      {"ShadowQuality", std::string(EnumName(quality.shadows))},
      {"ShadowProjection", std::string(EnumName(quality.shadowProjection))},
      {"ShadowCascades", quality.shadowCascades},
      {"ShadowDistance", quality.shadowDistance},
      {"ShadowResolution", std::string(EnumName(quality.shadowResolution))},
      {"ShadowmaskMode", std::string(EnumName(quality.shadowmaskMode))},
      {"ShadowNearPlaneOffset", quality.shadowNearPlaneOffset},
      {"LodBias", quality.lodBias},
      {"AnisotropicFiltering", std::string(EnumName(quality.anisotropicFiltering))},
      {"MasterTextureLimit", quality.masterTextureLimit},
      {"MaximumLODLevel", quality.maximumLODLevel},
      {"ParticleRaycastBudget", quality.particleRaycastBudget},
      {"SoftParticles", quality.softParticles},
      {"SoftVegetation", quality.softVegetation},
      {"VSyncCount", quality.vSyncCount},
      {"AntiAliasing", quality.antiAliasing},
      {"AsyncUploadTimeSlice", quality.asyncUploadTimeSlice},
      {"AsyncUploadBufferSize", quality.asyncUploadBufferSize},
      {"AsyncUploadPersistentBuffer", quality.asyncUploadPersistentBuffer},
      {"RealtimeReflectionProbes", quality.realtimeReflectionProbes},
      {"BillboardsFaceCameraPosition", quality.billboardsFaceCameraPosition},
      {"ResolutionScalingFixedDPIFactor", quality.resolutionScalingFixedDPIFactor},
      {"StreamingMipmapsActive", quality.streamingMipmapsActive},
      {"StreamingMipmapsMemoryBudget", quality.streamingMipmapsMemoryBudget},
      {"StreamingMipmapsRenderersPerFrame", quality.streamingMipmapsRenderersPerFrame},
      {"StreamingMipmapsMaxLevelReduction", quality.streamingMipmapsMaxLevelReduction},
      {"StreamingMipmapsAddAllCameras", quality.streamingMipmapsAddAllCameras},
      {"StreamingMipmapsMaxFileIORequests", quality.streamingMipmapsMaxFileIORequests},
      {"MaxQueuedFrames", quality.maxQueuedFrames},
  };
}

// Asks the system again on each call, so changing values such as the battery level are as fresh as
// the query.
BaseInjectedFieldProvider::Facts SystemInfoFieldProvider::Read() const {
  return {
      {"BatteryLevel", SystemInfo::BatteryLevel()},
      {"BatteryIsCharging", SystemInfo::BatteryIsCharging()},
      {"OperatingSystem", SystemInfo::OperatingSystem()},
      {"ProcessorType", SystemInfo::ProcessorType()},
      {"ProcessorFrequency", SystemInfo::ProcessorFrequency()},
      {"ProcessorCount", SystemInfo::ProcessorCount()},
      {"SystemMemorySize", SystemInfo::SystemMemorySize()},
      {"DeviceUniqueIdentifier", SystemInfo::DeviceUniqueIdentifier()},
      {"DeviceName", SystemInfo::DeviceName()},
      {"DeviceModel", SystemInfo::DeviceModel()},
      {"GraphicsMemorySize", SystemInfo::GraphicsMemorySize()},
      {"GraphicsDeviceName", SystemInfo::GraphicsDeviceName()},
      {"GraphicsDeviceVendor", SystemInfo::GraphicsDeviceVendor()},
      {"GraphicsShaderLevel", SystemInfo::GraphicsShaderLevel()},
      {"GraphicsMultiThreaded", SystemInfo::GraphicsMultiThreaded()},
      {"MaxTextureSize", SystemInfo::MaxTextureSize()},
      {"MaxCubemapSize", SystemInfo::MaxCubemapSize()},
      {"MaxRenderTextureSize", SystemInfo::MaxTextureSize()},
  };
}

// Each type is registered under its short name, for example "ApplicationFieldProvider", which is
// what a viewer's injectedFieldProviderName holds.
FieldTypeFactory::FieldTypeFactory() {
  Register<ApplicationFieldProvider>();
  Register<QualitySettingsFieldProvider>();
  Register<SystemInfoFieldProvider>();
}

// Find returns a pointer to the stored function, or null. Check the result before passing it to
// GetOrCreateGlobalFieldProvider, which calls it.
FieldProviderType FieldTypeFactory::Get(const std::string& typeName) const {
  const FieldProviderType* type = types.Find(typeName);
  return type ? *type : nullptr;
}

// From here on viewers get their providers from this factory. If several factories are injected,
// the last one is used.
void InjectedFieldProviderFactory::OnInjected() { *FieldViewer::ProviderFactory = this; }

// The function pointer is the key, so two names registered for the same type lead to the same
// provider. The type must not be null.
Ref<BaseInjectedFieldProvider> InjectedFieldProviderFactory::GetOrCreateGlobalFieldProvider(FieldProviderType type) {
  // Adds an empty entry for a new type. The reference stays valid even if the injection below adds
  // further providers, because an unordered_map does not move its elements.
  Ref<BaseInjectedFieldProvider>& provider = providers[type];
  if (!provider) {
    // Stored before it is injected, so a request for the same type during the injection finds this
    // provider and does not create a second one.
    provider = type();
    container->Inject(*provider);
  }
  return provider;
}

}  // namespace lumaro
