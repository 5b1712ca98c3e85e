#pragma once
#include "core/tasks/Task.h"

namespace lumaro {

struct FileData {
  std::string dataId;  // the name of the file without ".txt"
  std::string data;
};

// A tester's bug report: a screenshot, facts about the app and the device, and any texts. They are saved as files for
// the share sheet.
class Report final : public Object {
 public:
  bool takeScreenshot = false, includeAppInfo = false, includeDeviceInfo = false;
  std::vector<FileData> fileData;
  std::string subject, body;  // if empty, default texts are used

  std::vector<std::string> Share() const;  // returns the result of the share sheet; does nothing before Prepare

 private:
  friend struct BugReport;
  std::optional<std::vector<std::string>> files;
};

struct BugReport {
  // Writes the files into their own folder. Files that cannot be written are left out.
  static Task<> Prepare(Ref<Report> report, bool shareWhenReady,
                        Callback<std::vector<std::string>> onShareComplete = {});
};

}  // namespace lumaro
