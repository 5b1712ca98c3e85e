#pragma once
#include "core/Files.h"

namespace lumaro {

struct DownloadSettings {
  int Attempts = 3;
  float RetrySecs = 1;   // before the second attempt twice that, and so on, and up to a second more
  int TimeoutSecs = 30;  // for all attempts together
};

namespace CMSDownload {

// What the web address holds, unpacked if its path ends in ".gz". None when all attempts have failed; the log says why.
Task<std::optional<Bytes>> Fetch(std::string url, DownloadSettings settings);

}  // namespace CMSDownload

}  // namespace lumaro
