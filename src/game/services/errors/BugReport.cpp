#include "game/services/errors/BugReport.h"

#include <filesystem>

#include "core/storage/Files.h"
#include "core/time/Clock.h"
#include "engine/app/Application.h"
#include "engine/app/PlatformServices.h"
#include "engine/app/SystemInfo.h"
#include "engine/render/Display.h"
#include "engine/render/Screen.h"

namespace lumaro {

static FileData Facts(const std::string& name, std::initializer_list<std::pair<const char*, std::string>> facts) {
  std::string text = name + "\n\n";
  for (const auto& [key, value] : facts) text += Concat(key, " : ", value, "\n");
  return {name, text};
}

static std::vector<FileData> TextsOf(const Report& report) {
  std::vector<FileData> texts;
  if (report.includeAppInfo)
    texts.push_back(Facts(
        "AppInfo",
        {{"productName", Application::ProductName()},
         {"version", Application::Version()},
         {"buildGUID", Application::BuildGuid()},
         {"systemLanguage", Application::SystemLanguage()}}));
  if (report.includeDeviceInfo) {
    texts.push_back(Facts(
        "SystemInfo",
        {{"deviceModel", SystemInfo::DeviceModel()},
         {"operatingSystem", SystemInfo::OperatingSystem()},
         {"processorType", SystemInfo::ProcessorType()},
         {"systemMemorySize", Concat(SystemInfo::SystemMemorySize())},
         {"graphicsDeviceName", SystemInfo::GraphicsDeviceName()}}));
    texts.push_back(Facts(
        "ScreenInfo",
        {{"width", Concat(Screen::Width())},
         {"height", Concat(Screen::Height())},
         {"dpi", Concat(Screen::Dpi())},
         {"refreshRate", Concat(Screen::RefreshRate())}}));
  }
  texts.insert(texts.end(), report.fileData.begin(), report.fileData.end());
  return texts;
}

// Returns whether the file could be written.
template <class Write>
static bool Attach(std::vector<std::string>& files, const std::string& path, const char* logLine, Write write) {
  try {
    write(path);
    files.push_back(path);
    Logger::Log(logLine + path);
    return true;
  } catch (const Error& failure) {
    Logger::Warn(Concat("Couldn't write file: ", path, ", exception: ", failure.what()));
    return false;
  }
}

Task<> BugReport::Prepare(Ref<Report> report, bool shareWhenReady, Callback<std::vector<std::string>> onShareComplete) {
  Logger::Log("BugReport starting.");
  const std::string folder = Concat(Application::TemporaryCachePath(), "/BugReport/", SystemClock::Read().Ticks());
  std::error_code failure;
  std::filesystem::create_directories(folder, failure);
  if (failure) {
    co_return Logger::Error(
        0, Concat("BugReport couldn't create path: ", folder, " due to exception: ", failure.message()));
  }
  std::vector<std::string> files;
  if (report->takeScreenshot && Display::Current()) {
    co_await EndOfFrame();
    Attach(files, folder + "/screenshot.png", "BugReport screenshot: ", [](const std::string& path) {
      Display::Current()->SavePng(path);
    });
  }
  for (const FileData& text : TextsOf(*report)) {
    const auto write = [&text](const std::string& path) { WriteTextFile(path, text.data); };
    if (text.dataId.empty() || text.data.empty() ||
        !Attach(files, Concat(folder, "/", text.dataId, ".txt"), "BugReport wrote file data to path: ", write))
      Logger::Warn(Concat("BugReport couldn't write data id: ", text.dataId, ", continuing without it"));
  }
  report->files = std::move(files);
  if (shareWhenReady) {
    const std::vector<std::string> answers = report->Share();
    if (onShareComplete) onShareComplete(answers);
  }
  Logger::Log("BugReport prepared.");
}

std::vector<std::string> Report::Share() const {
  if (!files) return {};
  return PlatformServices::Current().shareSheet->Share(
      subject.empty() ? "Bug Report for: " + Application::ProductName() : subject,
      body.empty() ? "See attachments for bug report!" : body, *files);
}

}  // namespace lumaro
