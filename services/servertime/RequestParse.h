#pragma once

#include "engine/platform/Web.h"
#include "engine/reflection/Fields.h"

#include <cstdint>
#include <optional>

namespace Kivorra::ServerTimePackage {

/// A time server's response.
struct Response {
    int64_t ts = 0; // milliseconds since 1970
    void Fields(engine::FieldVisitor& f) { f("ts", ts); }
};

class RequestParse {
public:
    enum class ParseMethod {
        Header,  // the response's Date header
        Json,    // {"ts": milliseconds}
        CFTrace, // a line "ts=seconds.milliseconds"
    };
    static constexpr ParseMethod DEFAULT_PARSE_METHOD = ParseMethod::Json;

    static std::optional<Response> ParseFromRequest(const engine::WebAnswer& request,
                                                    ParseMethod method = DEFAULT_PARSE_METHOD);
};

} // namespace Kivorra::ServerTimePackage
