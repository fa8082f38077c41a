package com.tovi.app;

import android.Manifest;
import com.getcapacitor.Plugin;
import com.getcapacitor.annotation.CapacitorPlugin;
import com.getcapacitor.annotation.Permission;

/**
 * Tells which permissions the user has granted and asks for them: the base class does both for the groups named here.
 * Android answers a request for the exact location only when the coarse one is asked for with it.
 */
@CapacitorPlugin(
    name = "DevicePermissions",
    permissions = {
        @Permission(
            alias = "location",
            strings = { Manifest.permission.ACCESS_FINE_LOCATION, Manifest.permission.ACCESS_COARSE_LOCATION }
        ),
        @Permission(alias = "bluetooth", strings = { Manifest.permission.BLUETOOTH_CONNECT, Manifest.permission.BLUETOOTH_SCAN })
    }
)
public class DevicePermissionsPlugin extends Plugin {}
