#include "services/servertime/RequestParse.h"

#include "engine/reflection/Records.h"
#include "services/base/MathUtils.h"

#include <algorithm>
#include <cassert>
#include <ctime>
#include <string>

namespace Kivorra::ServerTimePackage {

namespace {

/// "Mon, 01 Jun 2026 10:00:00 GMT"
std::optional<Response> ParseHeader(const engine::WebAnswer& request)
{
    const std::string date(request.Header("DATE"));
    tm moment{};
    const char* end = strptime(date.c_str(), "%a, %d %b %Y %H:%M:%S GMT", &moment);
    if (!end || *end)
        return {};
    return Response{int64_t(timegm(&moment)) * 1000};
}

std::optional<Response> ParseJson(const engine::WebAnswer& request)
{
    Response response;
    if (!engine::FromJson(request.body, response))
        return {};
    return response;
}

std::optional<Response> ParseTrace(const engine::WebAnswer& request)
{
    const std::string text = "\n" + request.body;
    const size_t line = text.find("\nts=");
    if (line == text.npos)
        return {};
    const size_t from = line + 4;
    std::string digits = text.substr(from, text.find('\n', from) - from);
    std::erase(digits, '.');
    const auto ts = MathUtils::ParseWhole(digits);
    return ts ? std::optional(Response{*ts}) : std::nullopt;
}

} // namespace

std::optional<Response> RequestParse::ParseFromRequest(const engine::WebAnswer& request, ParseMethod method)
{
    switch (method) {
    case ParseMethod::Header:
        return ParseHeader(request);
    case ParseMethod::Json:
        return ParseJson(request);
    case ParseMethod::CFTrace:
        return ParseTrace(request);
    }
    assert(!"Enum value was not defined");
    return {};
}

} // namespace Kivorra::ServerTimePackage
