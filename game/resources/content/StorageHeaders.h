#pragma once

#include <string_view>

#include "engine/network/HttpMessages.h"

// For debug builds: the testers' storage wants its requests signed, with what `S3SecretAPI` has fetched.
namespace velumen {

HttpHeaders GetS3SecurityHeader(std::string_view address);
void AddS3SecurityHeader(HttpRequest& request);

}  // namespace velumen
