#pragma once

#include <string>
#include <vector>

#include "game/masterdata/SerialDataInfo.h"

// A right that players hold for a time, such as a pass or a subscription, with the lobby command that its
// campaign entry opens.
class QualificationInformation : public SerialDataInfo {
  public:
    std::string command_strParam1, command_strParam2, command_strParam3;
    LanguageDictionary command_iconName;

    std::string GetTitle() const;
    bool HasCommand() const { return !command_strParam1.empty() && !command_strParam2.empty(); }

    FIELDS(QualificationInformation, SerialDataInfo, command_strParam1, command_strParam2, command_strParam3,
           command_iconName)
};

class QualificationData : public MasterTable<QualificationData, QualificationInformation> {
  public:
    static constexpr auto fileName = "Qualification.json";
    static constexpr auto missingRow = "Missing Qualification Information: {0}";

    static Rows<QualificationInformation> GetDataInfos(const std::vector<int>& ids);
};
