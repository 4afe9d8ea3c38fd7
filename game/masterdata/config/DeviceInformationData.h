/*
 * Finds the paddings of a device by its model or by its generation. Both searches go through the
 * table until a row's text equals the one given, so case and spacing count. A device that isn't
 * listed gives null, and the caller decides what to use instead.
 */
#pragma once

#include "game/masterdata/MasterTable.h"

class DeviceInsets {
  public:
    std::string deviceModel, deviceGeneration;
    double paddingLeft = 0, paddingRight = 0, paddingTop = 0, paddingBottom = 0;  // in pixels

    FIELDS(DeviceInsets, void, deviceModel, deviceGeneration, paddingLeft, paddingRight, paddingTop,
           paddingBottom)
};

// The screen insets of devices that report a wrong safe area.
class DeviceInformationData : public MasterTable<DeviceInformationData, DeviceInsets> {
  public:
    static constexpr auto fileName = "DeviceInformation.json";

    static Row<DeviceInsets> GetDeviceModelInfo(const std::string& deviceModel) {
        return firstRow([&](const Information& row) { return row.deviceModel == deviceModel; });
    }
    static Row<DeviceInsets> GetDeviceGenerationInfo(const std::string& deviceGeneration) {
        return firstRow([&](const Information& row) { return row.deviceGeneration == deviceGeneration; });
    }
};
