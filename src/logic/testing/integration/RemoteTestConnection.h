#pragma once
#include <sys/types.h>

#include <cstdio>
#include <memory>

#include "logic/testing/integration/RemoteTestRecords.h"

namespace lumaro::logic {

// One request to the server of a remote test. If a program is named, it is started before and ended afterwards.
class RemoteTestConnection {
 public:
  explicit RemoteTestConnection(VexorRemoteIntegrationTestSettings settings);
  ~RemoteTestConnection();

  VexorRemoteIntegrationTestResponse SendAndGetResponse(const VexorRemoteIntegrationTestRequest& request);

 private:
  struct CloseFile {
    void operator()(std::FILE* file) const { std::fclose(file); }
  };
  using File = std::unique_ptr<std::FILE, CloseFile>;

  std::string Post(const std::string& body) const;

  VexorRemoteIntegrationTestSettings settings;
  pid_t process = 0;
  File output;  // the output of the program
  File errors;
};

}  // namespace lumaro::logic
