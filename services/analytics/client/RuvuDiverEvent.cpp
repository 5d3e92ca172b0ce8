/*
 * Holds one tracked event and turns it into the JSON record for the server. SetEventParameters
 * writes the parameters to text at once, so the caller's views need not outlive the call; ToJson
 * later puts that text unchanged into the record, beside the values from EventOrigin. Events are
 * pooled: Reset clears the name, the parameters and the callback, and whoever takes an event from
 * the pool sets the other fields.
 */
#include "services/analytics/client/RuvuDiverEvent.h"

#include "engine/reflection/Records.h"

namespace Kivorra::RuvuDiverPackage {

namespace {

/// Appends one flat JSON object whose values are all strings. The only place where keys and values are escaped.
class JsonBuilder {
public:
    // Opens the object right away, so the caller has to close it with End. `out` must outlive the
    // builder.
    explicit JsonBuilder(std::string& out) : out(out) { out += '{'; }

    void AddText(std::string_view key, std::string_view text)
    {
        AddKey(key);
        engine::WriteText(out, text);
    }
    void AddTextIfAny(std::string_view key, std::string_view text)
    {
        if (!text.empty())
            AddText(key, text);
    }
    // Writes the number as a quoted string; without a number the key is left out too.
    void AddNumber(std::string_view key, std::optional<int64_t> number)
    {
        if (number)
            AddText(key, std::to_string(*number));
    }
    // `json` goes in without quotes or escaping, so it must already be complete JSON.
    void AddJsonString(std::string_view key, std::string_view json)
    {
        if (json.empty())
            return;
        AddKey(key);
        out += json;
    }
    void End() { out += '}'; }

private:
    void AddKey(std::string_view key)
    {
        if (!std::exchange(isFirst, false))
            out += ',';
        engine::WriteText(out, key);
        out += ':';
    }

    std::string& out;
    bool isFirst = true;
};

} // namespace

void RuvuDiverEvent::SetEventParameters(std::span<const EventParameter> parameters)
{
    eventParametersCount = static_cast<int>(parameters.size());
    eventParametersJson.clear();
    // The text stays empty here, and ToJson then leaves out "ep". Parameters that all lack a value
    // give {} instead.
    if (parameters.empty())
        return;
    JsonBuilder json(eventParametersJson);
    for (const auto& [key, value] : parameters)
        if (value)
            json.AddText(key, *value);
    json.End();
}

void RuvuDiverEvent::Report(SendResult result) const
{
    if (sendResultAction)
        sendResultAction(result);
}

void RuvuDiverEvent::Reset()
{
    eventName.clear();
    SetEventParameters({});
    sendResultAction = nullptr;
}

std::string RuvuDiverEvent::ToJson(const EventOrigin& origin, int64_t configTimestamp) const
{
    std::string record;
    JsonBuilder json(record);
    json.AddText("ev", eventName);
    // 2.5 s on the client's clock and a configTimestamp of 1,700,000,000,000 give
    // 1,700,000,002,500.
    json.AddNumber("t", configTimestamp + static_cast<int64_t>(realtimeSinceStartup * 1000));
    json.AddText("it", origin.installTimeStamp);
    json.AddNumber("uid", origin.userID);
    // A first_open record states session 1, whatever the current session is.
    json.AddNumber("sn", eventName == "first_open" ? 1 : origin.sessionNumber);
    json.AddText("aid", origin.appID);
    json.AddNumber("av", origin.appVersionCode);
    json.AddText("c", origin.country);
    json.AddNumber("p", origin.platform);
    json.AddText("did", origin.deviceID);
    json.AddNumber("tpmaj", origin.majorVersion);
    json.AddNumber("tpmin", origin.minorVersion);
    if (const auto& install = origin.installSource) {
        json.AddTextIfAny("istn", install->name);
        json.AddTextIfAny("istm", install->medium);
        json.AddTextIfAny("ists", install->source);
    }
    json.AddNumber("abid", origin.abTestId);
    json.AddNumber("abv", origin.abTestVariantId);
    json.AddText("dt", engine::NameOf(origin.deviceType));
    json.AddJsonString("ep", eventParametersJson);
    json.End();
    return record;
}

} // namespace Kivorra::RuvuDiverPackage
