#pragma once

// The files that the SDK keeps, see `StorageManager`.
struct LumoSdkStorageConstants {
    static constexpr auto DEVICE_ID_LOCAL_STORAGE_KEY = "lumoDeviceId.txt";
    static constexpr auto ME_BASE_DATA_KEY = "lumoMyUserData.amf"; // the signed-in user
    static constexpr auto DB_KEY = "data.db", DB_VERSION_KEY = "dataVersion.txt";
    // A database of another version is not read but begun anew.
    static constexpr auto DB_VERSION = "6";
};
