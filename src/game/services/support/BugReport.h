#pragma once
#include "core/tasks/Task.h"

namespace lumaro {

struct FileData {
  std::string dataId;  // the file's name without ".txt"
  std::string data;
};

// What a tester sends us: a picture of the screen, facts of app and device, and any texts, as files for the share
// sheet.
class Report final : public Object {
 public:
  bool takeScreenshot = false, includeAppInfo = false, includeDeviceInfo = false;
  std::vector<FileData> fileData;
  std::string subject, body;  // empty: the usual ones

  std::vector<std::string> Share() const;  // what the sheet answers; nothing before it is prepared

 private:
  friend struct BugReport;
  std::optional<std::vector<std::string>> files;
};

struct BugReport {
  // Writes the files, into a folder of their own. One that cannot be written is left out.
  static Task<> Prepare(Ref<Report> report, bool shareWhenReady,
                        Callback<std::vector<std::string>> onShareComplete = {});
};

}  // namespace lumaro
