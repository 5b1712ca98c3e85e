#include "game/assets/images/OnDeviceTextureCompression.h"

#include <chrono>
#include "engine/render/Texture2D.h"
#include "game/app/logging/GameLogging.h"
#include "game/config/DeveloperSettings.h"
#include "logic/features/FeatureFlags.h"

namespace lumaro {

static bool IsCompressible(const std::string& name, const char* side, int length) {
  if (length % 4 == 0) return true;
  Logger::WarnCh("OnDeviceTextureCompression",
                 Concat("Cannot compress:", name, " because it's ", side, " isn't a multiple of 4:", length));
  return false;
}

Ref<Texture2D> OnDeviceTextureCompression::Compress(
    const Ref<Texture2D>& input, CompressOption compressOption, const std::string& nameForDebugLogging) {
  using enum DeveloperSettings::ForceCompressOption;
  const auto forced = developerSettings->Debug_OnDeviceTextureCompressionForce.Value();
  if (!input || forced == ForceNoCompression) return input;
  if (!IsCompressible(nameForDebugLogging, "width", input->Width())) return input;
  if (!IsCompressible(nameForDebugLogging, "height", input->Height())) return input;
  if (forced == ForceHighQualityCompression) compressOption = CompressOption::HighQuality;
  if (forced == ForceNormalQualityCompression) compressOption = CompressOption::NormalQuality;

  const auto start = std::chrono::steady_clock::now();
  auto secondsTaken = [start] {
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
  };
  Ref<Texture2D> copy = Texture2D::Create(input->Width(), input->Height(), input->Format(), input->MipmapCount() > 1);
  std::ranges::copy(std::as_const(*input).Pixels(), copy->Pixels().begin());
  const double copySeconds = secondsTaken();
  copy->Compress(compressOption == CompressOption::HighQuality);
  if (featureFlags->TextureCompressionSendTimingsToLogstash())
    ReportTimings(*input, compressOption, nameForDebugLogging, copySeconds, secondsTaken());
  return copy;
}

void OnDeviceTextureCompression::ReportTimings(const Texture2D& input, CompressOption option, const std::string& name,
                                               double copySeconds, double totalSeconds) const {
  constexpr int kTextureCompressionTimings = 29;
  const auto collector = gameLogging->GetLogstashLogger();
  if (!collector) return;
  LogFields fields;
  fields["name"] = name;
  fields["timeTakenToCopy"] = copySeconds;
  fields["totalTimeTakenSec"] = totalSeconds;
  fields["totalTimeTakenMs"] = totalSeconds * 1000;
  fields["width"] = std::int64_t{input.Width()};
  fields["height"] = std::int64_t{input.Height()};
  fields["mipmapCount"] = std::int64_t{input.MipmapCount()};
  fields["format"] = std::string(EnumName(input.Format()));
  fields["compressionOption"] = std::string(EnumName(option));
  collector->SendWithStandardFields(
      Concat("Took: ", totalSeconds, " seconds / ", totalSeconds * 1000, " ms"), std::move(fields),
      kTextureCompressionTimings);
}

}  // namespace lumaro
