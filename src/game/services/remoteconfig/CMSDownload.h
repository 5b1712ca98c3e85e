#pragma once
#include "core/storage/Files.h"

namespace lumaro {

struct DownloadSettings {
  int Attempts = 3;
  float RetrySecs = 1;   // the pause before a further attempt is this times the attempt's number, plus up to a second
  int TimeoutSecs = 30;  // for all attempts together
};

namespace CMSDownload {

// Downloads a file, and decompresses it if its path ends in ".gz". Returns nullopt if all attempts have failed. The log
// then contains the reason.
Task<std::optional<Bytes>> Fetch(std::string url, DownloadSettings settings);

}  // namespace CMSDownload

}  // namespace lumaro
